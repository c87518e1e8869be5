/*
 * Checks the life of a View: showing and hiding with or without transitions, the input it accepts
 * meanwhile, the calls its view model receives, and the observation of that model. Panel is a view
 * with a view model and a card that pops up after a delay, and Frame is a plain view around any
 * content. A test shows one of them on the stage, lets time pass and looks at the card, the
 * recorded calls or the active state. Waiting times are chosen to fall before, into or after a
 * transition, so they depend on the delays set in Panel and in the tests.
 */
namespace Brindlefog.Tests;

public sealed class ViewTests : IDisposable
{
    readonly TestStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_view_accepts_clicks_while_it_opens_but_not_while_it_closes()
    {
        var view = stage.Show(new Panel());
        view.Setup(new());
        view.Show();
        // The transition starts after a delay of .2, so at .3 the card is still growing.
        stage.Wait(.3);
        Assert.InRange(view.Card.Scale.X, .01f, .99f);
        stage.Click(view.Card);
        Assert.Equal(1, view.Clicks);

        stage.Wait(.3);
        // The press happens while the view is open and the release while it closes. Together they
        // must not count as a click.
        stage.Press(view.Card);
        view.Hide();
        stage.Release();
        // The view stays visible until its closing transition has ended.
        Assert.True(view.IsVisibleInTree);
        Assert.Equal(1, view.Clicks);

        stage.Wait(.5);
        Assert.False(view.IsActiveInTree);
    }

    [Fact]
    public void A_closing_view_ignores_further_keys_of_the_same_frame()
    {
        var clicks = 0;
        var button = new OkButton();
        var view = stage.Show(new Frame(button));
        button.Clicked = () =>
        {
            clicks++;
            // Hides the view during the first Enter. The second one arrives in the same batch of
            // input, before any time has passed.
            view.Hide();
        };
        view.Show();
        stage.Stage.Keyboard.SetFocus(button);
        stage.SendInput(new KeyDown(Key.Enter), new KeyUp(Key.Enter), new KeyDown(Key.Enter), new KeyUp(Key.Enter));
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void The_view_model_is_resumed_before_the_view_shows_and_paused_before_it_hides()
    {
        var view = stage.Show(new Panel());
        var model = new Panel.VM();
        view.Setup(model);
        // Writes into the same list as Resume and Pause, so the list shows the order between the
        // model and the view.
        view.OnVisibilityStateChanged += state => model.Calls.Add($"{state}");

        view.Show();
        // A repeated Show changes nothing. A repeated Hide pauses the model again, but reports no
        // second change of visibility.
        view.Show();
        view.Hide();
        view.Hide();

        Assert.Equal(["Resume", "Visible", "Pause", "Invisible", "Pause"], model.Calls);
    }

    [Fact]
    public void A_view_hidden_before_its_opening_transition_starts_never_plays_it()
    {
        var view = stage.Show(new Panel());
        view.Setup(new());
        view.Show();
        // Still within the opening delay of .2, so the card has not begun to grow and its scale
        // must stay at zero.
        stage.Wait(.1);
        view.Hide();
        stage.Wait(.6);
        Assert.Equal(Vector2.Zero, view.Card.Scale);
        Assert.False(view.IsActiveInTree);

        // The cancelled opening must not keep a later one from playing.
        view.Show();
        stage.Wait(.6);
        Assert.Equal(Vector2.One, view.Card.Scale);
    }

    [Fact]
    public void Without_a_transition_a_view_appears_and_disappears_at_once()
    {
        var view = stage.Show(new Panel());
        view.Setup(new() { IsWithoutTransition = true });
        // Hides a view that was never shown, which has to work as well.
        view.Hide();
        Assert.False(view.IsActiveInTree);

        view.Show();
        Assert.Equal(Vector2.One, view.Card.Scale);
        view.Hide();
        Assert.False(view.IsActiveInTree);
    }

    [Fact]
    public void A_view_observes_only_the_view_model_of_its_latest_setup()
    {
        var view = stage.Show(new Panel());
        var (first, second) = (new Panel.VM { Price = 1 }, new Panel.VM { Price = 2 });
        view.Setup(first);
        view.Setup(second);
        // The first model is no longer observed, so the view keeps showing the price of the
        // second.
        first.Price = 10;
        Assert.Equal("2", view.Shown);
        second.Price = 20;
        Assert.Equal("20", view.Shown);

        view.Destroy();
        second.Price = 30;
        Assert.Equal("20", view.Shown);
        // The view doesn't own its model: destroying it ends the observation but doesn't dispose
        // the model.
        Assert.False(second.IsDisposed);
    }

    [Fact]
    public void All_handlers_that_read_a_property_run_when_it_changes()
    {
        var view = stage.Show(new Panel());
        var model = new Panel.VM();
        view.Setup(model);
        // Setup runs the handlers once with the current values, 0 + 0.
        Assert.Equal([0], view.Sums);
        model.Price = 7;
        model.Stock = 8;
        Assert.Equal("7", view.Shown);
        // The price runs both handlers and adds 7 + 0. The stock runs only the one that reads it
        // and adds 7 + 8.
        Assert.Equal([0, 7, 15], view.Sums);
    }

    [Fact]
    public void Using_a_view_without_a_view_model_throws_an_exception()
    {
        var view = new Panel();
        Assert.Contains("VM of type", Assert.Throws<ArgumentNullException>(() => view.Setup(null!)).Message);
        Assert.Throws<InvalidOperationException>(() => view.ViewModel);
    }

    /// <summary>
    /// The slide enters from one side and leaves on the other, one canvas width of 1920 away from
    /// the centre at 960 each time. The other kinds return to the value they started from.
    /// </summary>
    [Theory]
    [InlineData("slide", 960 - 1920, 960, 960 + 1920)]
    [InlineData("drop", 200, 0, 200)]
    [InlineData("turn", 90, 0, 90)]
    [InlineData("fade", 0, 1, 0)]
    public void Each_transition_has_the_right_value_before_opening_while_open_and_after_closing(
        string kind, float before, float open, float after)
    {
        ViewTransition transition = kind switch
        {
            "slide" => new InOutTransition { EnterDelay = .2 },
            "drop" => new YMovementTransition { EnterDelay = .2 },
            "turn" => new RotateYTransition { EnterDelay = .2 },
            _ => new AlphaViewTransition { EnterDelay = .2 },
        };
        var node = new Node { Size = new(100), Children = [transition] };
        var view = stage.Show(new Frame(node));
        view.Show();
        // Exactly the opening delay, so the node is still at its starting value.
        stage.Wait(.2);
        Assert.Equal(before, GetValue(), 1f);
        stage.Wait(.32);
        Assert.Equal(open, GetValue(), .01f);
        view.Hide();
        stage.Wait(.52);
        Assert.Equal(after, GetValue(), .01f);

        float GetValue() => kind switch
        {
            "slide" => node.CanvasPosition.X,
            "drop" => node.Position.Y,
            "turn" => node.RotationY,
            _ => node.Alpha,
        };
    }

    [Fact]
    public void Hiding_a_nested_view_leaves_the_outer_view_open()
    {
        var inner = new Frame(new Node { Size = new(100), Children = [new DefaultViewTransition()] });
        var outer = stage.Show(new Frame(inner));
        outer.Show();
        inner.Show();
        stage.Wait(.6);
        // Closing the inner view must affect only its own transition and active state, although it
        // lies within the tree of the outer one.
        inner.Hide();
        stage.Wait(.6);
        Assert.True(outer.IsActiveInTree);
        Assert.False(inner.IsActiveInTree);
    }

    sealed class OkButton : Button;

    sealed class Frame : View
    {
        public Frame(Node content)
        {
            Fill();
            Add(content);
        }
    }

    sealed class Panel : View<Panel.VM>
    {
        public readonly Node Card;

        public Panel()
        {
            Fill();
            // The delays leave time in which the view is already shown or hidden but the card
            // doesn't move yet. Several tests rely on that.
            Children = [Card = new Node { Size = new(400), Children = [new PopupViewTransition { EnterDelay = .2, ExitDelay = .2 }] }];
            Card.Pointer.Click = _ => Clicks++;
            // Registered before there is a model. The handlers run at each Setup and then whenever
            // a property they read changes.
            Observe(vm => Shown = $"{vm.Price}");
            Observe(vm => Sums.Add(vm.Price + vm.Stock));
        }

        public int Clicks { get; private set; }

        public string? Shown { get; private set; }

        public List<int> Sums { get; } = [];

        public sealed class VM : ViewModel
        {
            int price;
            int stock;

            public List<string> Calls { get; } = [];

            public bool IsWithoutTransition { get; init; }

            /// <summary>
            /// If false, the view skips its transitions and appears or disappears at once.
            /// </summary>
            public override bool AnimateTransition => !IsWithoutTransition;

            public int Price { get => price; set => setProperty(ref price, value); }

            public int Stock { get => stock; set => setProperty(ref stock, value); }

            public override void Resume() => Calls.Add("Resume");

            public override void Pause() => Calls.Add("Pause");
        }
    }
}
