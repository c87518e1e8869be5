namespace Brindlefog;

/// <summary>Shows all guilds of the server, and each of them from nearby.</summary>
public abstract class GuildListVM : ViewModel
{
    GuildDetailPopupUI.VM? details;

    protected GuildListVM(GuildService guilds, IViews views)
    {
        (Guilds, Views) = (guilds, views);
        Entries = new(guilds, ShowDetails, isAnswered => IsUnanswered = !isAnswered);
    }

    public GuildScrollListDataProvider Entries { get; }

    /// <summary>Nobody knows how many guilds there are.</summary>
    public bool IsUnanswered { get; private set => setProperty(ref field, value); }

    protected GuildService Guilds { get; }

    protected IViews Views { get; }

    public void Refresh() => Entries.ClearCache();

    public void OpenSupport() => Views.OfferSupport();

    public override void Resume()
    {
        Refresh();
        Guilds.OnGuildChange += FollowPlayer;
    }

    public override void Pause() => Guilds.OnGuildChange -= FollowPlayer;

    public override void Close() => Views.NavigateBack(this);

    protected override void onDispose()
    {
        Pause();
        details?.Dispose();
    }

    /// <summary>Who has joined a guild, or left one, finds other signs.</summary>
    void FollowPlayer(Guild? guild) => Refresh();

    /// <summary>Made when somebody wants to see it: the list may be long.</summary>
    void ShowDetails(Guild guild)
    {
        details?.Dispose();
        Views.NavigateTo(details = new(guild, Guilds, Views));
    }
}
