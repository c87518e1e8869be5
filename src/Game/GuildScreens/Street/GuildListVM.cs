namespace Brindlefog;

/// <summary>Shows all guilds of the server, and each of them from nearby.</summary>
public abstract class GuildListVM : ViewModel
{
    readonly IViews views;
    GuildDetailPopupUI.VM? details;

    protected GuildListVM(GuildService guilds, IViews views)
    {
        (Guilds, this.views) = (guilds, views);
        Entries = new(guilds, ShowDetails, isAnswered => IsUnanswered = !isAnswered);
    }

    public GuildScrollListDataProvider Entries { get; }

    /// <summary>Nobody knows how many guilds there are.</summary>
    public bool IsUnanswered { get; private set => setProperty(ref field, value); }

    protected GuildService Guilds { get; }

    public void Refresh() => Entries.ClearCache();

    public void OpenSupport() => views.OfferSupport();

    public override void Resume() => Refresh();

    public override void Close() => views.NavigateBack();

    protected override void onDispose() => details?.Dispose();

    /// <summary>Made when somebody wants to see it: the list may be long.</summary>
    void ShowDetails(Guild guild)
    {
        details?.Dispose();
        views.NavigateTo(details = new(guild, Guilds, views));
    }
}
