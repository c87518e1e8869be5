/*
 * Drives a Views container on a simulated stage and checks which views are visible, which one
 * takes a click and how often view models are set up, resumed, paused and closed. The view models
 * are fakes that count these calls, and the VMView attribute on each fake decides how its TestView
 * behaves: as a full screen, as an overlay or as a view destroyed when hidden. NavigateTo puts a
 * view model on the back stack, while Show and Hide work beside it. Tests read the outcome through
 * FormatOpenViews for visibility and ClickTopView for input order, and leave the top view through
 * GoBack.
 */
namespace Brindlefog.Tests;

public sealed class ViewsTests : IDisposable
{
    readonly TestStage stage = new();
    /// <summary>
    /// Static because TestView has no reference to the running test, so its click handler can only
    /// reach a static field. ClickTopView clears it before every click.
    /// </summary>
    static string clicked = "";

    readonly Views views;

    public ViewsTests() => views = stage.Show(new Views());

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_new_screen_replaces_the_previous_one_until_the_player_goes_back()
    {
        var (first, second) = (new Screen("first"), new Screen("second"));
        views.NavigateTo(first);
        views.NavigateTo(second);
        Assert.Equal("second", FormatOpenViews());
        GoBack();
        Assert.Equal("first", FormatOpenViews());
        Assert.True(views.IsTop(first));
        // The first screen is resumed once on opening and once on return, and paused once when the
        // second one covers it.
        Assert.Equal((2, 1), (first.Resumed, first.Paused));
    }

    /// <summary>The fade is short and doesn't block input.</summary>
    [Fact]
    public void The_old_screen_fades_out_over_the_new_one_which_already_accepts_clicks()
    {
        var middle = stage.Root.Size / 2;
        views.NavigateTo(new Screen("first"));
        stage.Step();
        // The first screen's view is painted white, so the red channel in the middle of the stage
        // tells how much of it is still drawn: 255 before the change, something between during the
        // fade and 0 after it.
        views.Children[0].Add(new WhiteNode { PinnedTo = Anchors.Fill });
        Assert.Equal(SKColors.White, stage.ColorAt(middle));

        views.NavigateTo(new Shop("second"));
        stage.Wait(.08);
        Assert.InRange(stage.ColorAt(middle).Red, 50, 200);
        // The click lands 0.08 seconds into the fade, while the old screen is still drawn over the
        // new one, and must reach the new one all the same.
        Assert.Equal("second", ClickTopView());
        stage.Wait(.2);
        Assert.Equal(0, stage.ColorAt(middle).Red);
    }

    [Fact]
    public void Opening_a_screen_sets_it_up_again_but_returning_to_it_does_not()
    {
        // Home and shop need different types. Two screens of one type are set up again on return,
        // which Going_back_skips_a_screen_that_can_no_longer_be_shown relies on.
        var (home, shop, news) = (new Screen("home"), new Shop("shop"), new Popup("news"));
        views.NavigateTo(home);
        views.NavigateTo(shop);
        GoBack();
        Assert.Equal((1, 1), (home.Setups, shop.Setups));
        views.NavigateTo(shop);
        views.Show(news);
        views.Hide(news);
        views.Show(news);
        // Each was opened twice, the shop through NavigateTo and the popup through Show, and both
        // ways count as a new setup.
        Assert.Equal((2, 2), (shop.Setups, news.Setups));
    }

    [Fact]
    public void Popups_of_the_same_type_that_are_open_at_once_keep_their_own_texts()
    {
        var (quit, offline) = (new Popup("quit?"), new Popup("offline"));
        views.NavigateTo(new Screen("home"));
        views.NavigateTo(quit);
        views.NavigateTo(offline);
        Assert.Equal("home, quit?, offline", FormatOpenViews());
        GoBack();
        Assert.Equal("home, quit?", FormatOpenViews());

        // Also for popups outside the stack: hiding one late must not hide another.
        var (slow, fast) = (new Popup("slow"), new Popup("fast"));
        views.Show(slow);
        views.Show(fast);
        views.Hide(slow);
        Assert.Equal("home, quit?, fast", FormatOpenViews());
        // Show leaves the back stack alone, so the question stays its top although another popup
        // is visible.
        Assert.True(views.IsTop(quit));
    }

    /// <summary>A present arrives while an important question is open, which then closes itself.</summary>
    [Fact]
    public void The_latest_popup_lies_on_top_and_each_closes_only_itself()
    {
        // The question has the higher layer, yet the present must cover it because it is opened
        // later. With equal layers the test could not tell the two rules apart.
        var (home, question, present) = (new Screen("home"), new Popup("question") { Layer = 9010 }, new Popup("present") { Layer = 3000 });
        views.NavigateTo(home);
        views.NavigateTo(question);
        Assert.Equal("question", ClickTopView());
        views.NavigateTo(present);
        Assert.Equal("present", ClickTopView());
        // Closes a popup that is not on top, so the present above it has to stay.
        views.NavigateBack(question);
        Assert.Equal(("present", "home, present"), (ClickTopView(), FormatOpenViews()));

        // A popup that is opened again is shown once, on top.
        views.NavigateTo(question);
        // The present is already on the stack below the question. It moves to the top instead of
        // being added again, which is why two steps back are enough to reach home.
        views.NavigateTo(present);
        Assert.Equal("present", ClickTopView());
        GoBack();
        GoBack();
        Assert.Equal(("home", "home"), (ClickTopView(), FormatOpenViews()));
    }

    /// <summary>An event ends while the player is in the shop, where an offer before a fight has led him.</summary>
    [Fact]
    public void A_popup_opened_while_returning_lies_above_older_ones()
    {
        var prize = new Popup("prize");
        var raid = new Screen("raid");
        views.NavigateTo(raid);
        views.NavigateTo(new Popup("offer"));
        views.NavigateTo(new Shop("shop"));
        // Set only now because opening the raid already called Resume once. From here on, the
        // return from the shop opens the prize while the raid and the older offer are being shown
        // again.
        raid.Resuming = () => views.NavigateTo(prize);
        GoBack();
        Assert.Equal("prize", ClickTopView());
        views.NavigateBack(prize);
        Assert.Equal("offer", ClickTopView());
    }

    /// <summary>For example because the season has ended, or the mine was emptied elsewhere.</summary>
    [Fact]
    public void A_screen_that_closes_itself_on_return_is_skipped()
    {
        var (home, report) = (new Screen("home"), new Shop("report"));
        views.NavigateTo(home);
        views.NavigateTo(report);
        views.NavigateTo(new Popup("offer"));
        views.NavigateTo(new Screen("boosts"));
        // Assigned after the report was opened, or its first Resume would close it at once. Going
        // back from the boosts now resumes the report, which removes itself, so home has to appear
        // below the offer in its place.
        report.Resuming = () => views.NavigateBack(report);
        GoBack();
        Assert.Equal("home, offer", FormatOpenViews());
        GoBack();
        Assert.Equal("home", FormatOpenViews());
    }

    [Fact]
    public void Opening_the_same_screens_in_a_circle_does_not_lengthen_the_way_back()
    {
        var (home, shop, boosts) = (new Screen("home"), new Shop("shop"), new Screen("boosts"));
        views.NavigateTo(home);
        // Each round reopens a shop that is already on the stack. That drops the boosts above it,
        // so after three rounds a single step back from the shop still leads home.
        for (var round = 0; round < 3; round++)
        {
            views.NavigateTo(shop);
            views.NavigateTo(boosts);
        }
        views.NavigateTo(shop);
        Assert.Equal("shop", FormatOpenViews());

        // A player who opens the shop again from a popup finds that popup when he leaves the shop.
        views.NavigateTo(new Popup("present"));
        // With a popup in between, the shop is not cut back to its earlier place: leaving it shows
        // the shop with the present again, then the shop alone, then home.
        views.NavigateTo(shop);
        Assert.Equal("shop", FormatOpenViews());
        GoBack();
        Assert.Equal("shop, present", FormatOpenViews());
        GoBack();
        GoBack();
        Assert.Equal("home", FormatOpenViews());
    }

    [Fact]
    public void A_screen_opened_from_a_popup_hides_everything_below_it_until_the_player_goes_back()
    {
        var home = new Screen("home");
        views.NavigateTo(home);
        views.NavigateTo(new Popup("offer"));
        views.NavigateTo(new Shop("shop"));
        Assert.Equal("shop", FormatOpenViews());
        GoBack();
        Assert.Equal("home, offer", FormatOpenViews());
        GoBack();
        Assert.Equal("home", FormatOpenViews());
        // Home is resumed on opening and when the shop closes. Closing the offer adds nothing,
        // because home was already visible below it.
        Assert.Equal((1, 2), (home.Setups, home.Resumed));
    }

    [Fact]
    public void A_screen_that_is_destroyed_on_hide_is_skipped_on_the_way_back()
    {
        var home = new Screen("home");
        var step = new TemporaryScreen("step");
        views.NavigateTo(home);
        views.NavigateTo(step);
        var view = views.FindDescendants<TestView<TemporaryScreen>>().Single();
        views.NavigateTo(new Screen("shop"));
        stage.Wait(.4);
        // The view outlives the hiding by more than 0.4 seconds and is gone before about 0.6, so
        // there is a span in which a hidden view still exists.
        Assert.True(view.Exists());
        stage.Wait(.2);
        Assert.False(view.Exists());
        GoBack();
        Assert.True(views.IsTop(home));

        // Shown again while the old view is still closing, it gets a new view.
        views.Show(step);
        views.Hide(step);
        // Falls into the span before the hidden view is destroyed. Waiting a full second proves
        // that the pending destruction does not take the newly shown view with it.
        views.Show(step);
        stage.Wait(1);
        Assert.Equal("home, step", FormatOpenViews());
    }

    [Fact]
    public void Going_back_to_a_type_of_screen_closes_everything_above_it()
    {
        var home = new Screen("home");
        views.NavigateTo(home);
        views.NavigateTo(new Popup("one"));
        views.NavigateTo(new Popup("two"));
        Assert.Same(home, views.GetFromStack<Screen>());
        // The lookup wants the exact type: the stack holds three objects derived from
        // TestViewModel, but none is found under the base type.
        Assert.Null(views.GetFromStack<TestViewModel>());
        views.NavigateBack(typeof(Screen));
        Assert.Equal("home", FormatOpenViews());

        // No popup is left on the stack, so the search for one closes everything, home included.
        views.NavigateBack(typeof(Popup));
        Assert.Null(views.GetTop());
        Assert.Equal("", FormatOpenViews());
        // Home is no longer on the stack. The call passes if it does not throw.
        views.NavigateBack(home);
    }

    [Fact]
    public void Unused_screens_are_destroyed_one_by_one_until_the_clearing_is_stopped()
    {
        TestViewModel[] unused = [new Screen("left"), new Screen("left too"), new Popup("popup")];
        views.NavigateTo(new Screen("home"));
        foreach (var screen in unused)
            views.Show(screen);
        foreach (var screen in unused)
            views.Hide(screen);
        // Home is now hidden but still on the stack, so the clearing must spare it, unlike the
        // hidden screens that were only shown beside the stack.
        views.NavigateTo(new TemporaryScreen("step"));

        views.StartClearingUnusedViews();
        // Long enough for one view to be destroyed and too short for a second. The second after
        // the stop proves that nothing goes on in the background.
        stage.Wait(.1);
        views.StopClearingUnusedViews();
        stage.Wait(1);
        Assert.Equal("home, left too, popup, step", FormatAllViews());

        views.StartClearingUnusedViews();
        stage.Wait(1);
        // The second screen is gone as well, but the hidden popup's view is kept.
        Assert.Equal("home, popup, step", FormatAllViews());

        // Counts hidden views too, and sorts by text so that the result does not depend on their
        // order in the tree.
        string FormatAllViews() => string.Join(", ", views.FindDescendants<View>().Select(view => ((ITestView)view).Text).Order());
    }

    [Fact]
    public void The_back_key_closes_only_the_top_screen_and_nothing_while_it_is_disabled()
    {
        var (below, top) = (new Screen("below"), new Screen("top"));
        // Pressed while the stack is empty, which must have no effect. If the last press ignored
        // the disabled flag, one of the two counters would be one higher.
        stage.PressKey(Key.Escape);
        views.NavigateTo(below);
        views.NavigateTo(top);
        stage.PressKey(Key.Escape);
        views.IsBackButtonEnabled = false;
        stage.PressKey(Key.Escape);
        Assert.Equal((0, 1), (below.Closed, top.Closed));
    }

    [Fact]
    public void Navigating_to_the_current_screen_changes_nothing()
    {
        var tops = new List<ViewModel>();
        var home = new Screen("home");
        var shop = new Screen("shop");
        views.OnTopChanged += tops.Add;
        views.NavigateTo(home);
        views.NavigateTo(home);
        views.NavigateTo(shop);
        GoBack();
        // Opening home a second time raises no event, so it appears only for the first opening and
        // for the return.
        Assert.Equal([home, shop, home], tops);
    }

    [Fact]
    public void Opening_a_view_model_without_a_view_throws_an_exception_that_names_it()
    {
        var error = Assert.Throws<ArgumentException>(() => views.NavigateTo(new WithoutView()));
        Assert.Contains(nameof(WithoutView), error.Message);
        Assert.Throws<ArgumentException>(() => views.NavigateBack(new WithoutView()));
        Assert.Null(views.GetTop());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_screen_that_throws_while_opening_leaves_the_current_one_open(bool isOverlay)
    {
        TestViewModel broken = isOverlay ? new BrokenPopup() : new BrokenScreen();
        views.NavigateTo(new Screen("home"));
        // A view that is destroyed on hide makes the test stricter: hiding the story before the
        // broken view model is set up would cost it its view.
        views.NavigateTo(new TemporaryScreen("story"));
        Assert.Throws<NotImplementedException>(() => views.NavigateTo(broken));
        // The same failure outside the stack. The broken view model must leave neither a visible
        // view nor an entry that GoBack would meet.
        Assert.Throws<NotImplementedException>(() => views.Show(broken));
        Assert.Equal("story", FormatOpenViews());
        GoBack();
        Assert.Equal("home", FormatOpenViews());
    }

    [Fact]
    public void Going_back_skips_a_screen_that_can_no_longer_be_shown()
    {
        stage.KeepsFailures = true;
        views.NavigateTo(new Screen("home"));
        views.NavigateTo(new FailsOnSecondSetup());
        // A second view model of the same type makes the return set up the first one again. That
        // setup throws, so the way back leads on to home.
        views.NavigateTo(new FailsOnSecondSetup());
        GoBack();
        Assert.Equal("home", FormatOpenViews());
        // The exception does not reach the caller of GoBack but is collected by the stage, once.
        Assert.Single(stage.Failures);
    }

    [Fact]
    public void A_popup_closes_even_if_its_view_model_throws_in_Pause()
    {
        stage.KeepsFailures = true;
        var popup = new Popup("news") { FailsOnPause = true };
        views.NavigateTo(new Screen("home"));
        views.NavigateTo(popup);
        GoBack();
        Assert.Equal("home", FormatOpenViews());
        Assert.Single(stage.Failures);
    }

    [Fact]
    public void Closing_all_views_pauses_the_open_view_models_and_empties_the_stack()
    {
        var (home, shop, popup) = (new Screen("home"), new Shop("shop"), new Popup("hello"));
        views.NavigateTo(home);
        views.NavigateTo(shop);
        views.Show(popup);
        views.Close();
        // Home was paused when the shop opened and must not be paused again. The popup was opened
        // beside the stack, yet Close pauses it too.
        Assert.Equal((1, 1, 1), (home.Paused, shop.Paused, popup.Paused));
        Assert.Equal("", FormatOpenViews());
        Assert.Null(views.GetTop());
    }

    /// <summary>
    /// Returns the text of the view that took a click near the corner. Clearing the field first
    /// makes a click that hits no view return an empty string instead of the previous answer.
    /// </summary>
    string ClickTopView()
    {
        clicked = "";
        stage.Click(new Vector2(20, 20));
        return clicked;
    }

    /// <summary>
    /// Closes whatever is on top, screen or popup. The stack must not be empty.
    /// </summary>
    void GoBack() => views.NavigateBack(views.GetTop()!);

    /// <summary>
    /// Hidden views stay in the tree for reuse, so only those in state Visible count. Tests call
    /// this right after navigating, when an old view may still be fading out.
    /// </summary>
    string FormatOpenViews() => string.Join(", ",
        views.FindDescendants<View>().Where(view => view.Visibility == View.VisibilityState.Visible).Select(view => ((ITestView)view).Text));

    /// <summary>
    /// Gives access to the text without knowing the type argument, since every view model type has
    /// its own TestView type.
    /// </summary>
    interface ITestView
    {
        string Text { get; }
    }

    sealed class TestView<VM> : View<VM>, ITestView where VM : TestViewModel
    {
        public TestView() => Pointer.Click = _ => clicked = Text;

        public string Text { get; private set; } = "";

        public override void Setup(VM viewModel)
        {
            base.Setup(viewModel);
            // Counted before Text is read, because FailsOnSecondSetup decides by this number and
            // the text of a broken view model throws. A failed setup is therefore counted as well.
            viewModel.Setups++;
            Layer = viewModel.Layer;
            Text = viewModel.Text;
        }
    }

    sealed class WhiteNode : Node
    {
        protected override void OnDraw(DrawContext context) => context.Canvas.DrawPaint(Paints.Fill(SKColors.White));
    }

    abstract class TestViewModel(string text) : ViewModel
    {
        public virtual string Text => text;

        public int? Layer { get; init; }

        public bool FailsOnPause { get; init; }

        /// <summary>
        /// Runs inside Resume, after the counter has gone up, so a test can navigate in the middle
        /// of a return.
        /// </summary>
        public Action Resuming { get; set; } = () => { };

        public int Setups { get; set; }

        public int Resumed { get; private set; }

        public int Paused { get; private set; }

        public int Closed { get; private set; }

        public override void Resume()
        {
            Resumed++;
            Resuming();
        }

        public override void Pause()
        {
            // Counts before it throws, so a failing pause is still visible in the counter.
            Paused++;
            if (FailsOnPause)
                throw new NotImplementedException();
        }

        /// <summary>
        /// Only counts and does not call the base method, so a test sees the request to close
        /// without further effects.
        /// </summary>
        public override void Close() => Closed++;
    }

    [VMView<TestView<Screen>>]
    sealed class Screen(string text) : TestViewModel(text);

    /// <summary>
    /// Equal to Screen except for its type, which gives it a view of its own beside that of a
    /// Screen.
    /// </summary>
    [VMView<TestView<Shop>>]
    sealed class Shop(string text) : TestViewModel(text);

    /// <summary>
    /// An overlay leaves the views below it visible, where a screen hides them.
    /// </summary>
    [VMView<TestView<Popup>>(IsOverlay = true)]
    sealed class Popup(string text) : TestViewModel(text);

    [VMView<TestView<TemporaryScreen>>(DestroyOnHide = true)]
    sealed class TemporaryScreen(string text) : TestViewModel(text);

    [VMView<TestView<BrokenScreen>>]
    sealed class BrokenScreen() : TestViewModel("")
    {
        public override string Text => throw new NotImplementedException();
    }

    [VMView<TestView<FailsOnSecondSetup>>]
    sealed class FailsOnSecondSetup() : TestViewModel("")
    {
        /// <summary>
        /// Setup raises the counter before it reads the text: the first time it finds 1 and gets a
        /// text, the second time it finds 2 and throws.
        /// </summary>
        public override string Text => Setups == 1 ? "new" : throw new NotImplementedException();
    }

    [VMView<TestView<BrokenPopup>>(IsOverlay = true)]
    sealed class BrokenPopup() : TestViewModel("")
    {
        public override string Text => throw new NotImplementedException();
    }

    /// <summary>
    /// Has no VMView attribute, so no view can be found for it.
    /// </summary>
    sealed class WithoutView : ViewModel;
}
