namespace Brindlefog;

public sealed partial class FilmUI
{
    /// <summary>A film that is being watched. It can be closed at any time, but only counts if it was watched to its end.</summary>
    /// <param name="film">Has at least one scene.</param>
    /// <param name="views">The film is removed from them before <paramref name="ended"/> is called.</param>
    /// <param name="ended">Called once, with whether the film was watched to its end.</param>
    [VMView<FilmUI>(IsOverlay = true)]
    public sealed class VM(FilmConfig film, IViews views, Action<bool> ended) : ViewModel, IUninterruptibleScreen
    {
        double time;
        bool isOver;

        public FilmSceneConfig Scene { get; private set => setProperty(ref field, value); } = film.Scenes[0];

        public int SecondsLeft { get; private set => setProperty(ref field, value); } = (int)Math.Ceiling(film.Duration);

        public bool IsWatched { get; private set => setProperty(ref field, value); }

        /// <summary>From 0 to 1.</summary>
        public float Progress => (float)Math.Min(1, time / film.Duration);

        public void Watch(double seconds)
        {
            if (isOver || IsWatched)
                return;
            time += seconds;
            SecondsLeft = (int)Math.Ceiling(Math.Max(0, film.Duration - time));
            IsWatched = time >= film.Duration;
            var scenes = film.Scenes;
            var end = 0.0;
            for (var i = 0; i < scenes.Count; i++)
            {
                end += scenes[i].Seconds;
                if (time >= end && i < scenes.Count - 1)
                    continue;
                Scene = scenes[i];
                return;
            }
        }

        /// <summary>Closes only the film, not the screens below it.</summary>
        public override void Close()
        {
            if (isOver || !views.IsTop(this))
                return;
            isOver = true;
            views.NavigateBack(this);
            End();
        }

        /// <summary>A film that was removed together with other screens doesn't count, so that no reward pops up.</summary>
        public override void Pause()
        {
            if (isOver || views.IsOnStack(this))
                return;
            isOver = true;
            IsWatched = false;
            // Not at once, because other screens are still being closed.
            runDelayed(End, milliseconds: 0);
        }

        void End()
        {
            ended(IsWatched);
            Dispose();
        }
    }
}
