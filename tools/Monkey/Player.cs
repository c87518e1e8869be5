namespace Monkey;

/// <summary>Does whatever is possible with mouse, keyboard and bad luck, preferably what it hasn't done yet.</summary>
sealed class Player
{
    const int ChoicesAtOnce = 4;

    static readonly string[] texts = ["Mossy", "a", " ", "<b>", "{0}", "🐸🐸🐸", "Ünïcödé ß", "'; DROP", new('W', 300), "-1", "999999999999999999999", "\n"];
    static readonly SkiaSharp.SKSizeI[] sizes = [new(1920, 1080), new(1280, 720), new(800, 600), new(3440, 1440), new(600, 900), new(320, 180), new(1920, 1200)];
    static readonly Key[] keys = [Key.Escape, Key.Enter, Key.Space, Key.Tab, Key.Left, Key.Right, Key.Up, Key.Down, Key.Backspace, Key.Delete, Key.F11, Key.PageDown, Key.Home, Key.A, Key.Digit1];
    static readonly double[] absences = [.02, 1, 9, 24, 72, 24 * 8];
    static readonly double[] wrongClocks = [-24, -1, -.02, 1, 24, 24 * 30];
    static readonly double[] pauses = [0, 0, .1, .1, .8, .8, .8, .8, .8, 3];

    readonly WholeGame game;
    readonly RandomGenerator random;
    readonly Action<string> tell;
    readonly Dictionary<string, int> uses = [];
    readonly IReadOnlyList<(int Weight, Action Do)> deeds;

    /// <param name="tell">Called before each action.</param>
    public Player(WholeGame game, RandomGenerator random, Action<string> tell)
    {
        (this.game, this.random, this.tell) = (game, random, tell);
        deeds =
        [
            (660, Click), (70, Drag), (30, TurnWheel), (40, PressKeys), (20, Type), (15, ClickInOneFrame), (10, ClickAnywhere), (30, PressEscape), (20, Resize),
            (80, Wait), (5, HoldUp), (15, GoAway), (2, SetClock), (3, ChangeLanguage), (8, ChangeLine), (4, ToggleServer), (2, Close), (1, Kill),
        ];
    }

    TestStage Stage => game.Stage;

    public void Act()
    {
        // The loading screen has been clicked often enough.
        if (game.UI.IsLoading && random.Range(0, 5) > 0)
        {
            tell("wait for the game");
            game.WaitUntil(() => !game.IsOpen || !game.UI.IsLoading, atMost: 5);
            return;
        }
        if (random.Range(0, 5) == 0 && FollowTonka())
            return;
        if (random.Range(0, 3) == 0 && game.UI.FindDescendants<Battlefield>(onlyActive: true).Any(fight => fight.ViewModel is { IsBattleStarted: true, IsBattleOver: false }))
        {
            tell("watch the fight");
            game.Wait(15);
            return;
        }
        random.Pick(deeds, deed => deed.Weight).Do();
        if (game.IsOpen)
            game.Wait(AnyOf(pauses));
    }

    /// <summary>Random clicks don't get through some lessons.</summary>
    /// <returns>False if no lesson is shown.</returns>
    public bool FollowTonka()
    {
        if (game.UI.FindDescendants<TutorialStepUI>(onlyActive: true).FirstOrDefault(step => step.Visibility == View.VisibilityState.Visible) is not { } step)
            return false;
        tell("do what Tonka says");
        if (step is { Target: { } from, IsDrag: true, Goal: { } goal })
        {
            Stage.Drag(from, goal);
            Stage.Release();
        }
        else
        {
            Stage.Click(step.Target ?? AnyPoint());
        }
        game.Wait(1);
        return true;
    }

    public void Click()
    {
        if (Choose() is not { } node)
        {
            tell("find nothing to click");
            game.WaitUntil(() => !game.IsOpen || ReachableControls.Find(Stage.Stage).Any(), atMost: 5);
            return;
        }
        var clicks = random.Range(0, 12) == 0 ? 2 : 1;
        tell($"{(clicks == 2 ? "double click" : "click")} {Describe(node)}");
        var point = node.CanvasCenter;
        for (var i = 1; i <= clicks; i++)
        {
            Stage.Press(point, i);
            Stage.Release();
        }
    }

    /// <summary>Type, text and view of a control. Numbers are left out, because they change.</summary>
    static string Describe(Node node)
    {
        var text = node.FindDescendants<Label>(onlyActive: true).Select(label => label.Text).FirstOrDefault(text => text.Any(char.IsLetter));
        return $"{node.Name}{(text is null ? "" : $" \"{text}\"")} in {node.FindAncestor<View>()?.Name}";
    }

    T AnyOf<T>(T[] choice) => choice[random.Range(0, choice.Length)];

    /// <summary>A random point in the window or a little outside.</summary>
    Vector2 AnyPoint()
    {
        var area = Stage.Stage.WindowArea;
        return area.Min + area.Size * new Vector2(random.Range(-.05f, 1.05f), random.Range(-.05f, 1.05f));
    }

    /// <summary>The least used of a few random controls. Never deletes the account, because that would end every long game.</summary>
    Node? Choose(Func<Node, bool>? fits = null)
    {
        var all = ReachableControls.Find(Stage.Stage)
            .Where(node => fits?.Invoke(node) != false && node.FindAncestor<PopupButtonUI>() is not { ViewModel.IsDestructive: true }).ToArray();
        if (all.Length == 0)
            return null;
        var chosen = Enumerable.Range(0, ChoicesAtOnce).Select(_ => AnyOf(all)).MinBy(node => uses.GetValueOrDefault(Describe(node)))!;
        var name = Describe(chosen);
        uses[name] = uses.GetValueOrDefault(name) + 1;
        return chosen;
    }

    /// <summary>A slow computer delivers several clicks in one frame.</summary>
    void ClickInOneFrame()
    {
        var events = new List<InputEvent>();
        var isSame = random.Range(0, 2) == 0;
        Node? node = null;
        for (var i = 0; i < 4; i++)
        {
            node = isSame && node is not null ? node : Choose();
            if (node is null)
                return;
            tell($"click {Describe(node)}, in the same frame as others");
            var point = Stage.Stage.ToWindow(node.CanvasCenter);
            events.AddRange([new PointerMoved(point), new PointerDown(point, PointerButton.Left), new PointerUp(point, PointerButton.Left)]);
        }
        Stage.SendInput([.. events]);
    }

    void ClickAnywhere()
    {
        var point = AnyPoint();
        tell($"click at {point}");
        Stage.Click(point);
    }

    void Drag()
    {
        if (Choose() is not { } node)
            return;
        var goal = random.Range(0, 3) > 0 && Choose() is { } other ? other.CanvasCenter : AnyPoint();
        tell($"drag {Describe(node)} to {goal}");
        Stage.Drag(node.CanvasCenter, goal);
        switch (random.Range(0, 8))
        {
            case 0:
                tell("lose the pointer");
                Stage.SendInput(new PointerCanceled());
                return;
            case 1:
                tell("press Escape with the button held");
                Stage.PressKey(Key.Escape);
                break;
            case 2:
                tell("hold it for a while");
                game.Wait(1);
                break;
        }
        Stage.Release();
    }

    void TurnWheel()
    {
        var (point, steps) = (AnyPoint(), random.Range(-12, 13));
        tell($"turn the wheel by {steps} at {point}");
        Stage.SendInput(new PointerWheel(Stage.Stage.ToWindow(point), new(0, steps)));
    }

    void PressKeys()
    {
        for (var count = random.Range(1, 5); count > 0; count--)
        {
            var (key, modifiers) = (AnyOf(keys), random.Range(0, 6) == 0 ? KeyModifiers.Shift : KeyModifiers.None);
            tell($"press {key}{(modifiers == KeyModifiers.None ? "" : $" with {modifiers}")}");
            Stage.PressKey(key, modifiers);
        }
    }

    void PressEscape()
    {
        tell("press Escape five times");
        for (var i = 0; i < 5; i++)
            Stage.PressKey(Key.Escape);
    }

    void Type()
    {
        if (Choose(node => node is TextInput) is { } field)
            Stage.Click(field.CanvasCenter);
        var text = AnyOf(texts);
        tell($"type \"{text}\"");
        Stage.Type(text);
    }

    void Resize()
    {
        var size = AnyOf(sizes);
        tell($"make the window {size.Width} x {size.Height}");
        Stage.Window.Resize(size.Width, size.Height);
    }

    void Wait()
    {
        tell("wait");
        game.Wait(random.Range(1, 12));
    }

    void HoldUp()
    {
        tell("have the computer do something else");
        for (var i = 0; i < 5; i++)
            game.Stall(random.Range(0, 4f));
    }

    void GoAway()
    {
        // After quitting, the game must not continue on a later day.
        if (!ReachableControls.Find(Stage.Stage).Any())
            return;
        var (hours, isAsleep) = (AnyOf(absences), random.Range(0, 2) == 0);
        tell($"{(isAsleep ? "close the laptop" : "minimise the window")} for {hours} hours");
        if (isAsleep)
            game.SleepFor(TimeSpan.FromHours(hours));
        else
            game.MinimiseFor(TimeSpan.FromHours(hours));
    }

    void SetClock()
    {
        var hours = AnyOf(wrongClocks);
        tell($"set the clock by {hours} hours");
        game.SetClock(TimeSpan.FromHours(hours));
    }

    void ChangeLanguage()
    {
        if (!game.IsPlaying)
            return;
        var code = AnyOf(["en", "cz", "de", "es", "fr", "pl", "tr"]);
        tell($"change the language to {code}");
        game.UI.ViewModel.ChangeLanguage(code);
    }

    void ChangeLine()
    {
        game.Connection = (ConnectionQuality)random.Range(0, 3);
        tell($"change the connection to {game.Connection}");
    }

    void ToggleServer()
    {
        tell(game.HasServer ? "lose the server" : "have a server again");
        if (game.HasServer)
            game.StopServer();
        else
            game.StartServer();
    }

    void Close()
    {
        tell("close the window");
        // A key press counts as presence. Without it nothing is saved that time alone has changed.
        Stage.PressKey(Key.Shift);
        Stage.SendInput(new CloseRequested());
    }

    void Kill()
    {
        tell("kill the program");
        game.Kill();
    }
}
