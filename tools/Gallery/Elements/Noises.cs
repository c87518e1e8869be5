/*
 * Reads the names of the sounds from the text files in the content folder and shows one titled
 * grid for each file that declares any. Files whose name starts with "music" or "ambience" get
 * switches that start and stop a source, the others get buttons that play the sound once per
 * click.
 */
namespace Gallery;

/// <summary>Every sound of the game with a button, and music and ambience with a switch. Use it with --live.</summary>
sealed class Noises() : Entry("Elements")
{
    public override Node Create()
    {
        var column = new Column(Metrics.Gap);
        var folder = Path.Combine(AppContext.BaseDirectory, "content", "sounds");
        // The ordinal sort keeps the same order on every system, as the file system promises none.
        foreach (var file in Directory.EnumerateFiles(folder, "*.txt").Order(StringComparer.Ordinal))
        {
            // The prefix "sound " has six characters, so "sound click" yields "click". Lines that
            // start otherwise are ignored.
            var names = File.ReadLines(file)
                .Where(line => line.StartsWith("sound ", StringComparison.Ordinal)).Select(line => line[6..].Trim()).ToList();
            if (names.Count == 0)
                continue;
            var title = Path.GetFileNameWithoutExtension(file);
            var loops = title.StartsWith("music", StringComparison.Ordinal) || title.StartsWith("ambience", StringComparison.Ordinal);
            var sounds = new Grid(0, 14) { Justify = Alignment.Center };
            foreach (var name in names)
                sounds.Add(loops ? CreateSwitch(name) : CreateButton(name));
            column.Add([new DynamicFont(FontStyle.Title3) { Text = title }, sounds]);
        }
        var list = new ScrollArea { Content = column };
        list.Fill(40, 20, 40, 20);
        list.Add(new ScrollBars());
        return new Node { PinnedTo = Anchors.Fill, Children = [new NightSky(), list] };
    }

    /// <summary>
    /// The button's own sound is turned off, so that it doesn't mix with the one to be heard.
    /// </summary>
    static TextButton CreateButton(string name) =>
        new(ButtonColor.Grey, "", () => Sounds.Play(name)) { Text = name, TextSize = 28, Sound = null, Size = new(340, 76) };

    static Row CreateSwitch(string name) => new(16)
    {
        Children =
        [
            new ToggleSwitch(changed: isOn =>
            {
                // The source is looked up at each change. Without a player or a source of this
                // name, the switch moves but nothing is played.
                var source = Sounds.Player?.GetSource(name);
                if (isOn)
                    source?.Play();
                else
                    source?.Stop();
            }),
            new Label(name, new() { Size = 26, Color = Palette.Text }) { Width = 400 },
        ],
    };
}
