using System.Reflection.Metadata;

[assembly: MetadataUpdateHandler(typeof(Gallery.LiveWindow))]

namespace Gallery;

/// <summary>Shows the entries in a window, with sound. Under <c>dotnet watch</c> it updates with every edit.</summary>
static class LiveWindow
{
    static volatile bool isOutdated;

    public static void Run(Entry first, SKSizeI size)
    {
        using var window = new SdlWindow(new("Gallery", Size: size));
        using var loop = new MainLoop();
        using var stage = new Stage(window, loop);
        using var sounds = new SoundPlayer(Path.Combine(AppContext.BaseDirectory, "content", "sounds"));
        Sounds.Player = sounds;
        stage.Root.Add(new Browser(first.Name));
        stage.Run();
        Sounds.Player = null;
    }

    /// <summary>Called by the runtime on another thread, after a hot reload.</summary>
    internal static void UpdateApplication(Type[]? _) => isOutdated = true;

    /// <summary>Moves between the entries, and recreates the shown one when its code has changed.</summary>
    sealed class Browser(string name) : Node
    {
        string name = name;

        protected override void OnCreated()
        {
            this.Fill();
            Show(0);
        }

        protected override void OnUpdate()
        {
            var keys = Stage!.Keyboard;
            var step = (keys.WasPressed(Key.PageDown) ? 1 : 0) - (keys.WasPressed(Key.PageUp) ? 1 : 0);
            if (step == 0 && !isOutdated)
                return;
            isOutdated = false;
            DestroyChildren();
            Show(step);
        }

        void Show(int step)
        {
            // An edit may have added entries.
            var entries = Entry.FindAll();
            var index = entries.ToList().FindIndex(entry => entry.Name == name);
            var entry = entries[(Math.Max(index, 0) + step + entries.Count) % entries.Count];
            name = entry.Name;
            Stage!.Window.Title = $"Gallery: {name}";
            Add(entry.Create());
        }
    }
}
