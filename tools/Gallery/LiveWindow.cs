namespace Gallery;

/// <summary>Shows the entries in a window, to click, hear and resize.</summary>
static class LiveWindow
{
    public static void Run(IReadOnlyList<Entry> entries, Entry first, SKSizeI size)
    {
        using var window = new SdlWindow(new("Gallery", Size: size));
        using var loop = new MainLoop();
        using var stage = new Stage(window, loop);
        using var sounds = new SoundPlayer(Path.Combine(AppContext.BaseDirectory, "content", "sounds"));
        Sounds.Player = sounds;
        stage.Root.Add(new Browser(entries, first));
        stage.Run();
        Sounds.Player = null;
    }

    /// <summary>Goes from entry to entry.</summary>
    sealed class Browser(IReadOnlyList<Entry> entries, Entry first) : Node
    {
        int index = entries.ToList().IndexOf(first);

        protected override void OnCreated()
        {
            this.Fill();
            Show();
        }

        protected override void OnUpdate()
        {
            var keys = Stage!.Keys;
            var step = (keys.WasPressed(Key.PageDown) ? 1 : 0) - (keys.WasPressed(Key.PageUp) ? 1 : 0);
            if (step == 0)
                return;
            index = (index + step + entries.Count) % entries.Count;
            DestroyChildren();
            Show();
        }

        void Show()
        {
            Stage!.Window.Title = $"Gallery: {entries[index].Name}";
            Add(entries[index].Create());
        }
    }
}
