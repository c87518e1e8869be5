/*
 * Shows all figures of the library in a scrolling grid, with rows of buttons below that act on the
 * whole grid. Each exhibit owns one figure, its name and a label with the running animation. The
 * buttons find the exhibits when they are clicked and call Play or Evolve on each, while a click
 * on an exhibit only advances that one.
 */
namespace Gallery;

/// <summary>Every minion, animated. A click on one plays its next animation, a click on a button plays one on all.</summary>
sealed class Minions() : Entry("Elements")
{
    public override Node Create()
    {
        var grid = new Grid(0, 16) { Justify = Alignment.Center };
        var names = Figures.Library.Factions.Values.SelectMany(static names => names).ToList();
        foreach (var name in names)
            grid.Add(new Exhibit(name));
        var buttons = new Grid(0, 8) { CellSize = new(250, 56), Justify = Alignment.Center };
        // The buttons are named after the animations of the first minion only, so an animation
        // that this minion lacks gets no button and is reached by clicking a figure that has it.
        foreach (var animation in GetAnimations(names[0]))
        {
            buttons.Add(new TextButton(ButtonColor.Blue, "", () =>
            {
                foreach (var exhibit in grid.FindDescendants<Exhibit>())
                    exhibit.Play(animation);
            })
            { Text = animation, TextSize = 24 });
        }
        for (var i = 0; i < 3; i++)
        {
            // Each handler needs its own copy. The loop variable is shared by the lambdas, so
            // without the copy all three buttons would ask for step 3 after the loop has ended.
            var step = i;
            buttons.Add(new TextButton(ButtonColor.Gold, "", () =>
            {
                foreach (var exhibit in grid.FindDescendants<Exhibit>())
                    exhibit.Evolve(step);
            })
            { Text = $"{step}", TextSize = 24 });
        }
        var list = new ScrollArea { Content = grid, Grow = 1 };
        list.Add(new ScrollBars());
        return new Stack { PinnedTo = Anchors.Fill, Children = [new NightSky(), new Column(20) { Padding = new(40, 20), Children = [list, buttons] }] };
    }

    static IEnumerable<string> GetAnimations(string minion) => Figures.Find(minion).Skeleton.Animations.Select(static animation => animation.Name);

    sealed class Exhibit : Node
    {
        /// <summary>
        /// The figure and the label are assigned inside the list of children in the constructor, so
        /// nothing may use them before that statement.
        /// </summary>
        readonly FigureNode figure;
        readonly Label label;
        readonly string[] animations;
        /// <summary>
        /// Index in animations of the one that plays now. A click uses it to find the next.
        /// </summary>
        int current;

        public Exhibit(string name)
        {
            Size = new(230, 290);
            animations = [.. GetAnimations(name)];
            Children =
            [
                (figure = new FigureNode(Figures.Find(name)) { Size = new(200, 190), Position = new(0, 20) }),
                new Label(name, new() { Size = 26, Color = Palette.SecondaryText }) { PinnedTo = Anchors.Bottom, Position = new(0, 24) },
                (label = new Label("", new() { Size = 22, Color = Palette.Rim }) { PinnedTo = Anchors.Bottom }),
            ];
            // The remainder wraps around: with 4 animations and current at 3, (3 + 1) % 4 is 0,
            // the first again.
            Pointer.Click = _ => Play(animations[(current + 1) % animations.Length]);
            // Has to come after the children are created, because Play writes to both the label
            // and the figure.
            Play("idle");
        }

        /// <summary>
        /// Looks up the same minion by the name of its present look, so only the evolution step
        /// changes.
        /// </summary>
        public void Evolve(int step) => figure.Figure.ChangeLook(Figures.Find(figure.Figure.Look.Name, step));

        public void Play(string animation)
        {
            // IndexOf gives -1 for a name that this minion doesn't have. Max turns that into 0, so
            // the next click goes on with the animation at index 1.
            current = Math.Max(0, Array.IndexOf(animations, animation));
            label.Text = animation;
            figure.Figure.Play(animation, loops: true);
        }
    }
}
