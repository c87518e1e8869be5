namespace Brindlefog;

/// <summary>Shows the game's own films as advertisements. None is repeated before all others were shown.</summary>
public sealed class FilmService(FilmsConfig config, IViews views) : IAdService
{
    readonly Queue<FilmConfig> upcomingFilms = [];

    /// <summary>The film that was loaded last.</summary>
    public FilmConfig? LoadedFilm { get; private set; }

    public void Initialize(Action completed) => completed();

    /// <summary>Does nothing, because films aren't requested from anywhere.</summary>
    public void SetRequestConfiguration(AdRequestConfiguration configuration) { }

    /// <summary>Does nothing, because films play their sounds through the game, at its volume.</summary>
    public void SetAppMuted(bool isMuted) { }

    /// <inheritdoc cref="SetAppMuted"/>
    public void SetAppVolume(float volume) { }

    public void Load(string? unitId, AdRequest request, Action<IRewardedAd?, string?> loaded)
    {
        // In random order, but the previous film comes last, so that it isn't shown twice in a row.
        if (upcomingFilms.Count == 0)
            foreach (var film in config.Films.Where(film => film.Scenes.Count > 0).OrderBy(film => film == LoadedFilm).ThenBy(_ => Random.Shared.Next()))
                upcomingFilms.Enqueue(film);
        if (!upcomingFilms.TryDequeue(out var next))
        {
            loaded(null, "There are no films.");
            return;
        }
        LoadedFilm = next;
        loaded(new FilmAd(next), null);
    }

    public bool CanShow(IRewardedAd ad) => ad is FilmAd;

    public void Show(IRewardedAd ad, Action earned)
    {
        var filmAd = (FilmAd)ad;
        try
        {
            views.NavigateTo(new FilmUI.VM(filmAd.Film, views, isWatched =>
            {
                if (isWatched)
                    earned();
                filmAd.Close();
            }));
        }
        catch (Exception exception)
        {
            Log.Exception(exception, filmAd.Film.Name);
            filmAd.Fail(exception.Message);
            return;
        }
        filmAd.Open();
    }

    sealed class FilmAd(FilmConfig film) : IRewardedAd
    {
        public event Action? Opened;

        public event Action? Closed;

        public event Action<string>? FailedToShow;

        public FilmConfig Film => film;

        public void Open() => Opened?.Invoke();

        public void Close() => Closed?.Invoke();

        public void Fail(string error) => FailedToShow?.Invoke(error);
    }
}
