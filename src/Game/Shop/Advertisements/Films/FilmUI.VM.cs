namespace Brindlefog;

public sealed partial class FilmUI
{
    /// <summary>A film that is being watched. It can be left at any time; only whoever has seen the end gets something for it.</summary>
    /// <param name="film">Has at least one scene.</param>
    /// <param name="views">From which it is gone before anybody hears of its end.</param>
    /// <param name="ended">Told once, with whether it was watched to its end.</param>
    [VMView<FilmUI>(IsOverlay = true)]
    public sealed class VM(FilmConfig film, IViews views, Action<bool> ended) : ViewModel, IUndisturbedScreen
    {
        double time;
        bool isOver;

        public FilmSceneConfig Scene { get; private set => setProperty(ref field, value); } = film.Scenes[0];

        public int SecondsLeft { get; private set => setProperty(ref field, value); } = (int)Math.Ceiling(film.Duration);

        public bool IsWatched { get; private set => setProperty(ref field, value); }

        /// <summary>How much of it is over, from 0 to 1.</summary>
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

        /// <summary>The film alone, whatever lies below it.</summary>
        public override void Close()
        {
            if (isOver || !views.IsTop(this))
                return;
            isOver = true;
            views.NavigateBack(this);
            End();
        }

        /// <summary>Somebody has left all screens. Whoever does that isn't to be disturbed by a reward.</summary>
        public override void Pause()
        {
            if (isOver || views.IsOnStack(this))
                return;
            isOver = true;
            IsWatched = false;
            runDelayed(End, 0);
        }

        void End()
        {
            ended(IsWatched);
            Dispose();
        }
    }
}
