/*
 * Drives a whole game with random input, one step for each call of Act. Act first considers
 * waiting for the loading screen, following the tutorial and watching a fight, and otherwise draws
 * from the weighted table that the constructor fills. Actions aimed at a control get it from
 * ChooseControl, which counts choices in a dictionary keyed by the text from Describe. Input goes
 * to the stage, while absences, clock changes and server trouble go through the game. An action
 * can end the game, so Act checks that it is still open before it pauses.
 */
namespace Monkey;

/// <summary>Uses mouse and keyboard at random, and prefers controls that it has seldom used. Also disturbs the window and the server.</summary>
sealed class Player
{
    /// <summary>The least used of this many random controls is chosen.</summary>
    const int Candidates = 4;

    static readonly string[] texts =
        ["Mossy", "a", " ", "<b>", "{0}", "🐸🐸🐸", "Ünïcödé ß", "'; DROP", new('W', 300), "-1", "999999999999999999999", "\n"];
    static readonly SkiaSharp.SKSizeI[] sizes =
        [new(1920, 1080), new(1280, 720), new(800, 600), new(3440, 1440), new(600, 900), new(320, 180), new(1920, 1200)];
    static readonly Key[] keys =
    [
        Key.Escape, Key.Enter, Key.Space, Key.Tab, Key.Left, Key.Right, Key.Up, Key.Down, Key.Backspace, Key.Delete, Key.F11, Key.PageDown,
        Key.Home, Key.A, Key.Digit1,
    ];

    /// <summary>Hours.</summary>
    static readonly double[] absences = [.02, 1, 9, 24, 72, 24 * 8], clockChanges = [-24, -1, -.02, 1, 24, 24 * 30];

    /// <summary>Seconds between two actions.</summary>
    static readonly double[] pauses = [0, 0, .1, .1, .8, .8, .8, .8, .8, 3];

    readonly WholeGame game;
    readonly RandomGenerator random;
    readonly Action<string> report;
    /// <summary>
    /// How often a control was chosen, by its description. Controls with the same description share
    /// a count, and the count outlives the nodes themselves.
    /// </summary>
    readonly Dictionary<string, int> uses = [];
    readonly IReadOnlyList<(int Weight, Action Do)> actions;

    /// <param name="report">Called with a description before each action.</param>
    public Player(WholeGame game, RandomGenerator random, Action<string> report)
    {
        (this.game, this.random, this.report) = (game, random, report);
        // The weights add up to 1015, so Click has a share of about 65 percent and Kill one of
        // about 0.1 percent. A new action lowers the share of all others.
        actions =
        [
            (660, Click), (70, Drag), (30, TurnWheel), (40, PressKeys), (20, Type), (15, ClickInOneFrame), (10, ClickAnywhere), (30, PressEscape),
            (20, Resize), (80, Wait), (5, Stall), (15, BeAbsent), (2, SetClock), (3, ChangeLanguage), (8, ChangeConnection), (4, ToggleServer),
            (2, Close), (1, Kill),
        ];
    }

    /// <summary>
    /// Read from the game at each use instead of being kept, so that it is the stage the game has
    /// now.
    /// </summary>
    TestStage Stage => game.Stage;

    public void Act()
    {
        // The loading screen needs only a few clicks.
        if (game.UI.IsLoading && random.Range(0, 5) > 0)
        {
            report("wait for the game");
            // Also ends when the game closes, since its loading would then never finish.
            game.WaitUntil(() => !game.IsOpen || !game.UI.IsLoading, atMost: 5);
            return;
        }
        // Tried in one of five calls. If no lesson is shown, FollowTonka returns false and the
        // call goes on to something else.
        if (random.Range(0, 5) == 0 && FollowTonka())
            return;
        // Only one of three calls watches, so fights are disturbed by random actions too.
        if (random.Range(0, 3) == 0 && IsFightRunning())
        {
            report("watch the fight");
            game.Wait(15);
            return;
        }
        random.Pick(actions, action => action.Weight).Do();
        if (game.IsOpen)
            game.Wait(PickOne(pauses));
    }

    bool IsFightRunning() => game.UI.FindDescendants<Battlefield>(onlyActive: true)
        .Any(fight => fight.ViewModel is { IsBattleStarted: true, IsBattleOver: false });

    /// <summary>Does what the tutorial asks for, because random clicks don't get through some lessons.</summary>
    /// <returns>False if no lesson is shown.</returns>
    public bool FollowTonka()
    {
        if (game.UI.FindDescendants<TutorialStepUI>(onlyActive: true).FirstOrDefault(step => step.Visibility == View.VisibilityState.Visible) is not { } step)
            return false;
        report("do what Tonka says");
        // A drag needs both ends. A step without a goal falls to the click below, on its target
        // or, without one, on a random point.
        if (step is { Target: { } from, IsDrag: true, Goal: { } to })
        {
            Stage.Drag(from, to);
            Stage.Release();
        }
        else
        {
            Stage.Click(step.Target ?? GetRandomPoint());
        }
        game.Wait(1);
        return true;
    }

    public void Click()
    {
        if (ChooseControl() is not { } node)
        {
            report("find nothing to click");
            // Gives the game up to 5 to show a control again, and stops early if it closes.
            game.WaitUntil(() => !game.IsOpen || ReachableControls.Find(Stage.Stage).Any(), atMost: 5);
            return;
        }
        var clicks = random.Range(0, 12) == 0 ? 2 : 1;
        report($"{(clicks == 2 ? "double click" : "click")} {Describe(node)}");
        // Taken once before the first press, so both halves of a double click hit the same spot
        // even if the first one moves or removes the control.
        var point = node.CanvasCenter;
        for (var i = 1; i <= clicks; i++)
        {
            // The second press passes 2 as its click count, which tells a double click from two
            // single ones.
            Stage.Press(point, i);
            Stage.Release();
        }
    }

    /// <summary>Type, text and view of a control. Numbers are left out, because they change.</summary>
    static string Describe(Node node)
    {
        // The first label text with a letter in it is used. Labels such as a bare price or counter
        // are skipped, so the key in the dictionary of uses stays the same when they change.
        var text = node.FindDescendants<Label>(onlyActive: true).Select(label => label.Text).FirstOrDefault(text => text.Any(char.IsLetter));
        return $"{node.Name}{(text is null ? "" : $" \"{text}\"")} in {node.FindAncestor<View>()?.Name}";
    }

    T PickOne<T>(T[] values) => values[random.Range(0, values.Length)];

    /// <summary>A random point in the window or a little outside.</summary>
    Vector2 GetRandomPoint()
    {
        var area = Stage.Stage.WindowArea;
        // Each axis reaches 5 percent beyond both edges. In an area 1920 wide that starts at 0, x
        // runs from -96 to 2016.
        return area.Min + area.Size * new Vector2(random.Range(-.05f, 1.05f), random.Range(-.05f, 1.05f));
    }

    /// <summary>
    /// The least used of a few random controls, or null if none can be clicked. Never the button that deletes the account, because that would
    /// end every long game.
    /// </summary>
    Node? ChooseControl(Func<Node, bool>? filter = null)
    {
        // Without a filter the comparison is null != false, which is true, so all controls pass.
        var controls = ReachableControls.Find(Stage.Stage)
            .Where(node => filter?.Invoke(node) != false && node.FindAncestor<PopupButtonUI>() is not { ViewModel.IsDestructive: true }).ToArray();
        if (controls.Length == 0)
            return null;
        // The candidates are drawn with repetition, so one control may appear several times among
        // the four. A control not used yet counts as 0, and with equal counts the first drawn
        // wins.
        var chosen = Enumerable.Range(0, Candidates).Select(_ => PickOne(controls)).MinBy(node => uses.GetValueOrDefault(Describe(node)))!;
        var name = Describe(chosen);
        // Counted when it is chosen, whether or not the caller goes on to click it.
        uses[name] = uses.GetValueOrDefault(name) + 1;
        return chosen;
    }

    /// <summary>A slow computer delivers several clicks in one frame.</summary>
    void ClickInOneFrame()
    {
        var events = new List<InputEvent>();
        // Half of the time all four clicks go to one control, otherwise each click chooses anew.
        var isSame = random.Range(0, 2) == 0;
        Node? node = null;
        for (var i = 0; i < 4; i++)
        {
            node = isSame && node is not null ? node : ChooseControl();
            // Nothing has been sent yet, so the clicks collected so far are dropped.
            if (node is null)
                return;
            report($"click {Describe(node)}, in the same frame as others");
            var point = Stage.Stage.ToWindow(node.CanvasCenter);
            events.AddRange([new PointerMoved(point), new PointerDown(point, PointerButton.Left), new PointerUp(point, PointerButton.Left)]);
        }
        // All twelve events go out in a single call. The controls were chosen before any of them
        // took effect, so later clicks may hit something that an earlier one has closed.
        Stage.SendInput([.. events]);
    }

    void ClickAnywhere()
    {
        var point = GetRandomPoint();
        report($"click at {point}");
        Stage.Click(point);
    }

    void Drag()
    {
        if (ChooseControl() is not { } node)
            return;
        // Two of three drags aim at another chosen control, which may turn out to be the same one.
        // The rest, and those that find none, end at a random point.
        var target = random.Range(0, 3) > 0 && ChooseControl() is { } other ? other.CanvasCenter : GetRandomPoint();
        report($"drag {Describe(node)} to {target}");
        Stage.Drag(node.CanvasCenter, target);
        // Three of eight drags are disturbed before the release, and the other five values match
        // no case.
        switch (random.Range(0, 8))
        {
            case 0:
                report("lose the pointer");
                Stage.SendInput(new PointerCanceled());
                // Leaves without a release, because the cancelled pointer already ends the drag.
                return;
            case 1:
                report("press Escape with the button held");
                Stage.PressKey(Key.Escape);
                break;
            case 2:
                report("hold it for a while");
                game.Wait(1);
                break;
        }
        Stage.Release();
    }

    void TurnWheel()
    {
        // Gives -12 to 12 steps, including 0.
        var (point, steps) = (GetRandomPoint(), random.Range(-12, 13));
        report($"turn the wheel by {steps} at {point}");
        Stage.SendInput(new PointerWheel(Stage.Stage.ToWindow(point), new(0, steps)));
    }

    void PressKeys()
    {
        // One to four keys, each with a chance of one in six to be pressed with Shift.
        for (var count = random.Range(1, 5); count > 0; count--)
        {
            var (key, modifiers) = (PickOne(keys), random.Range(0, 6) == 0 ? KeyModifiers.Shift : KeyModifiers.None);
            report($"press {key}{(modifiers == KeyModifiers.None ? "" : $" with {modifiers}")}");
            Stage.PressKey(key, modifiers);
        }
    }

    void PressEscape()
    {
        report("press Escape five times");
        for (var i = 0; i < 5; i++)
            Stage.PressKey(Key.Escape);
    }

    void Type()
    {
        // If there is no text input, the text is typed anyway and goes to whatever takes the
        // keyboard.
        if (ChooseControl(node => node is TextInput) is { } field)
            Stage.Click(field.CanvasCenter);
        var text = PickOne(texts);
        report($"type \"{text}\"");
        Stage.Type(text);
    }

    void Resize()
    {
        var size = PickOne(sizes);
        report($"make the window {size.Width} x {size.Height}");
        Stage.Window.Resize(size.Width, size.Height);
    }

    void Wait()
    {
        report("wait");
        game.Wait(random.Range(1, 12));
    }

    void Stall()
    {
        report("suspend the program for moments, as on a busy computer");
        // Each of the five stalls gets its own length between 0 and 4.
        for (var i = 0; i < 5; i++)
            game.Stall(random.Range(0, 4f));
    }

    void BeAbsent()
    {
        // Without controls the game is quitting, and must not do so on a later day.
        if (!ReachableControls.Find(Stage.Stage).Any())
            return;
        // The hours range from .02, which is 72 seconds, to 192, which is eight days. Half of the
        // absences are sleep, the others a minimised window.
        var (hours, isAsleep) = (PickOne(absences), random.Range(0, 2) == 0);
        report($"{(isAsleep ? "close the laptop" : "minimise the window")} for {hours} hours");
        if (isAsleep)
            game.SleepFor(TimeSpan.FromHours(hours));
        else
            game.MinimiseFor(TimeSpan.FromHours(hours));
    }

    void SetClock()
    {
        // Negative values set the clock back, by up to a day. Forward it goes by as much as 720
        // hours, or 30 days.
        var hours = PickOne(clockChanges);
        report($"change the clock by {hours} hours");
        game.SetClock(TimeSpan.FromHours(hours));
    }

    void ChangeLanguage()
    {
        if (!game.IsPlaying)
            return;
        var code = PickOne(["en", "cz", "de", "es", "fr", "pl", "tr"]);
        report($"change the language to {code}");
        game.UI.ViewModel.ChangeLanguage(code);
    }

    void ChangeConnection()
    {
        // The range covers the three values of the enum, so a new value needs a higher limit here.
        // The current quality may be drawn again.
        game.Connection = (ConnectionQuality)random.Range(0, 3);
        report($"change the connection to {game.Connection}");
    }

    void ToggleServer()
    {
        report(game.HasServer ? "stop the server" : "start the server");
        // Switches to the opposite state, so a stopped server stays away until this action is
        // drawn again.
        if (game.HasServer)
            game.StopServer();
        else
            game.StartServer();
    }

    void Close()
    {
        report("close the window");
        // A key press shows that the player is there. Otherwise the game doesn't save what only the time has changed.
        Stage.PressKey(Key.Shift);
        // Only asks the game to close, unlike Kill, so the game can still react to the request.
        Stage.SendInput(new CloseRequested());
    }

    void Kill()
    {
        report("kill the program");
        game.Kill();
    }
}
