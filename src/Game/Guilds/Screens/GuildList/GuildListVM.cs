namespace Brindlefog;

/// <summary>The list of all guilds, and the details of each.</summary>
public abstract class GuildListVM : ViewModel
{
    GuildDetailPopupUI.VM? details;

    protected GuildListVM(GuildService guilds, IViews views)
    {
        (Guilds, Views) = (guilds, views);
        Entries = new(guilds, ShowDetails, isAnswered => HasLoadFailed = !isAnswered);
    }

    public GuildScrollListDataProvider Entries { get; }

    /// <summary>The server hasn't answered, so the number of guilds isn't known.</summary>
    public bool HasLoadFailed { get; private set => setProperty(ref field, value); }

    protected GuildService Guilds { get; }

    protected IViews Views { get; }

    public void Refresh() => Entries.ClearCache();

    public void OpenSupport() => Views.OfferSupport();

    public override void Resume()
    {
        Refresh();
        Guilds.OnGuildChange += RefreshAfterGuildChange;
    }

    public override void Pause() => Guilds.OnGuildChange -= RefreshAfterGuildChange;

    public override void Close() => Views.NavigateBack(this);

    protected override void onDispose()
    {
        Pause();
        details?.Dispose();
    }

    /// <summary>Joining or leaving a guild changes the entries.</summary>
    void RefreshAfterGuildChange(Guild? guild) => Refresh();

    /// <summary>Creates the view model of the details only now, because the list may be long.</summary>
    void ShowDetails(Guild guild)
    {
        details?.Dispose();
        Views.NavigateTo(details = new(guild, Guilds, Views));
    }
}
