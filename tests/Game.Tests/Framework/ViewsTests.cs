namespace Brindlefog.Tests;

public sealed class ViewsTests : IDisposable
{
    readonly TestStage stage = new();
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
        Assert.Equal("second", Shown());
        Leave();
        Assert.Equal("first", Shown());
        Assert.True(views.IsTop(first));
        Assert.Equal((2, 1), (first.Resumed, first.Paused));
    }

    /// <summary>The blend is short and doesn't block input.</summary>
    [Fact]
    public void The_old_screen_fades_out_over_the_new_one_which_already_accepts_clicks()
    {
        var middle = stage.Root.Size / 2;
        views.NavigateTo(new Screen("first"));
        stage.Step();
        views.Children[0].Add(new Chalk { PinnedTo = Anchors.Fill });
        Assert.Equal(SKColors.White, stage.ColorAt(middle));

        views.NavigateTo(new Shop("second"));
        stage.Wait(.08);
        Assert.InRange(stage.ColorAt(middle).Red, 50, 200);
        Assert.Equal("second", Clicked());
        stage.Wait(.2);
        Assert.Equal(0, stage.ColorAt(middle).Red);
    }

    [Fact]
    public void Opening_a_screen_sets_it_up_again_but_returning_to_it_does_not()
    {
        var (home, shop, news) = (new Screen("home"), new Shop("shop"), new Popup("news"));
        views.NavigateTo(home);
        views.NavigateTo(shop);
        Leave();
        Assert.Equal((1, 1), (home.Setups, shop.Setups));
        views.NavigateTo(shop);
        views.Show(news);
        views.Hide(news);
        views.Show(news);
        Assert.Equal((2, 2), (shop.Setups, news.Setups));
    }

    [Fact]
    public void Popups_of_the_same_type_that_are_open_at_once_keep_their_own_texts()
    {
        var (quit, offline) = (new Popup("quit?"), new Popup("offline"));
        views.NavigateTo(new Screen("home"));
        views.NavigateTo(quit);
        views.NavigateTo(offline);
        Assert.Equal("home, quit?, offline", Shown());
        Leave();
        Assert.Equal("home, quit?", Shown());

        // Also for popups outside the stack: hiding one late must not hide another.
        var (slow, fast) = (new Popup("slow"), new Popup("fast"));
        views.Show(slow);
        views.Show(fast);
        views.Hide(slow);
        Assert.Equal("home, quit?, fast", Shown());
        Assert.True(views.IsTop(quit));
    }

    /// <summary>A present arrives while an important question is open, which then closes itself.</summary>
    [Fact]
    public void The_latest_popup_lies_on_top_and_each_closes_only_itself()
    {
        var (home, question, present) = (new Screen("home"), new Popup("question") { Layer = 9010 }, new Popup("present") { Layer = 3000 });
        views.NavigateTo(home);
        views.NavigateTo(question);
        Assert.Equal("question", Clicked());
        views.NavigateTo(present);
        Assert.Equal("present", Clicked());
        views.NavigateBack(question);
        Assert.Equal(("present", "home, present"), (Clicked(), Shown()));

        // A popup that is opened again is shown once, on top.
        views.NavigateTo(question);
        views.NavigateTo(present);
        Assert.Equal("present", Clicked());
        Leave();
        Leave();
        Assert.Equal(("home", "home"), (Clicked(), Shown()));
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
        raid.Returning = () => views.NavigateTo(prize);
        Leave();
        Assert.Equal("prize", Clicked());
        views.NavigateBack(prize);
        Assert.Equal("offer", Clicked());
    }

    /// <summary>For example the season has ended, or the room was emptied elsewhere.</summary>
    [Fact]
    public void A_screen_that_closes_itself_on_return_is_skipped()
    {
        var (home, report) = (new Screen("home"), new Shop("report"));
        views.NavigateTo(home);
        views.NavigateTo(report);
        views.NavigateTo(new Popup("offer"));
        views.NavigateTo(new Screen("boosts"));
        report.Returning = () => views.NavigateBack(report);
        Leave();
        Assert.Equal("home, offer", Shown());
        Leave();
        Assert.Equal("home", Shown());
    }

    [Fact]
    public void Opening_the_same_screens_in_a_circle_does_not_lengthen_the_way_back()
    {
        var (home, shop, boosts) = (new Screen("home"), new Shop("shop"), new Screen("boosts"));
        views.NavigateTo(home);
        for (var round = 0; round < 3; round++)
        {
            views.NavigateTo(shop);
            views.NavigateTo(boosts);
        }
        views.NavigateTo(shop);
        Assert.Equal("shop", Shown());

        // A player who opens the shop again from a popup finds that popup when he leaves the shop.
        views.NavigateTo(new Popup("present"));
        views.NavigateTo(shop);
        Assert.Equal("shop", Shown());
        Leave();
        Assert.Equal("shop, present", Shown());
        Leave();
        Leave();
        Assert.Equal("home", Shown());
    }

    [Fact]
    public void A_screen_opened_from_a_popup_hides_everything_below_it_until_the_player_goes_back()
    {
        var home = new Screen("home");
        views.NavigateTo(home);
        views.NavigateTo(new Popup("offer"));
        views.NavigateTo(new Shop("shop"));
        Assert.Equal("shop", Shown());
        Leave();
        Assert.Equal("home, offer", Shown());
        Leave();
        Assert.Equal("home", Shown());
        Assert.Equal((1, 2), (home.Setups, home.Resumed));
    }

    [Fact]
    public void A_screen_that_is_destroyed_on_hide_is_skipped_on_the_way_back()
    {
        var home = new Screen("home");
        var step = new Passing("step");
        views.NavigateTo(home);
        views.NavigateTo(step);
        var view = views.FindDescendants<Sheet<Passing>>().Single();
        views.NavigateTo(new Screen("shop"));
        stage.Wait(.4);
        Assert.True(view.Exists());
        stage.Wait(.2);
        Assert.False(view.Exists());
        Leave();
        Assert.True(views.IsTop(home));

        // Shown again while the old view is still closing, it gets a new view.
        views.Show(step);
        views.Hide(step);
        views.Show(step);
        stage.Wait(1);
        Assert.Equal("home, step", Shown());
    }

    [Fact]
    public void Going_back_to_a_type_of_screen_closes_everything_above_it()
    {
        var home = new Screen("home");
        views.NavigateTo(home);
        views.NavigateTo(new Popup("one"));
        views.NavigateTo(new Popup("two"));
        Assert.Same(home, views.GetFromStack<Screen>());
        Assert.Null(views.GetFromStack<Sheet>());
        views.NavigateBack(typeof(Screen));
        Assert.Equal("home", Shown());

        views.NavigateBack(typeof(Popup));
        Assert.Null(views.GetTop());
        Assert.Equal("", Shown());
        views.NavigateBack(home);
    }

    [Fact]
    public void Unused_screens_are_destroyed_one_by_one_until_the_clearing_is_stopped()
    {
        Sheet[] left = [new Screen("left"), new Screen("left too"), new Popup("popup")];
        views.NavigateTo(new Screen("home"));
        foreach (var sheet in left)
            views.Show(sheet);
        foreach (var sheet in left)
            views.Hide(sheet);
        views.NavigateTo(new Passing("step"));

        views.StartClearingUnusedViews();
        stage.Wait(.1);
        views.StopClearingUnusedViews();
        stage.Wait(1);
        Assert.Equal("home, left too, popup, step", All());

        views.StartClearingUnusedViews();
        stage.Wait(1);
        Assert.Equal("home, popup, step", All());

        string All() => string.Join(", ", views.FindDescendants<View>().Select(view => ((ISheet)view).Text).Order());
    }

    [Fact]
    public void The_back_key_closes_only_the_top_screen_and_nothing_while_it_is_disabled()
    {
        var (below, top) = (new Screen("below"), new Screen("top"));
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
        Leave();
        Assert.Equal([home, shop, home], tops);
    }

    [Fact]
    public void Opening_a_view_model_without_a_view_throws_an_exception_that_names_it()
    {
        var error = Assert.Throws<ArgumentException>(() => views.NavigateTo(new Homeless()));
        Assert.Contains(nameof(Homeless), error.Message);
        Assert.Throws<ArgumentException>(() => views.NavigateBack(new Homeless()));
        Assert.Null(views.GetTop());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_screen_that_throws_while_opening_leaves_the_current_one_open(bool isOverlay)
    {
        Sheet broken = isOverlay ? new BrokenPopup() : new BrokenScreen();
        views.NavigateTo(new Screen("home"));
        views.NavigateTo(new Passing("story"));
        Assert.Throws<NotImplementedException>(() => views.NavigateTo(broken));
        Assert.Throws<NotImplementedException>(() => views.Show(broken));
        Assert.Equal("story", Shown());
        Leave();
        Assert.Equal("home", Shown());
    }

    [Fact]
    public void Going_back_skips_a_screen_that_can_no_longer_be_shown()
    {
        stage.KeepsFailures = true;
        views.NavigateTo(new Screen("home"));
        views.NavigateTo(new Aging());
        views.NavigateTo(new Aging());
        Leave();
        Assert.Equal("home", Shown());
        Assert.Single(stage.Failures);
    }

    [Fact]
    public void A_popup_closes_even_if_its_view_model_throws_in_Pause()
    {
        stage.KeepsFailures = true;
        var popup = new Popup("news") { FailsOnPause = true };
        views.NavigateTo(new Screen("home"));
        views.NavigateTo(popup);
        Leave();
        Assert.Equal("home", Shown());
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
        Assert.Equal((1, 1, 1), (home.Paused, shop.Paused, popup.Paused));
        Assert.Equal("", Shown());
        Assert.Null(views.GetTop());
    }

    string Clicked()
    {
        clicked = "";
        stage.Click(new Vector2(20, 20));
        return clicked;
    }

    void Leave() => views.NavigateBack(views.GetTop()!);

    string Shown() => string.Join(", ",
        views.FindDescendants<View>().Where(view => view.Visibility == View.VisibilityState.Visible).Select(view => ((ISheet)view).Text));

    interface ISheet
    {
        string Text { get; }
    }

    sealed class Sheet<VM> : View<VM>, ISheet where VM : Sheet
    {
        public Sheet() => Pointer.Click = _ => clicked = Text;

        public string Text { get; private set; } = "";

        public override void Setup(VM viewModel)
        {
            base.Setup(viewModel);
            viewModel.Setups++;
            Layer = viewModel.Layer;
            Text = viewModel.Text;
        }
    }

    sealed class Chalk : Node
    {
        protected override void OnDraw(DrawContext context) => context.Canvas.DrawPaint(Paints.Fill(SKColors.White));
    }

    abstract class Sheet(string text) : ViewModel
    {
        public virtual string Text => text;

        public int? Layer { get; init; }

        public bool FailsOnPause { get; init; }

        public Action Returning { get; set; } = () => { };

        public int Setups { get; set; }

        public int Resumed { get; private set; }

        public int Paused { get; private set; }

        public int Closed { get; private set; }

        public override void Resume()
        {
            Resumed++;
            Returning();
        }

        public override void Pause()
        {
            Paused++;
            if (FailsOnPause)
                throw new NotImplementedException();
        }

        public override void Close() => Closed++;
    }

    [VMView<Sheet<Screen>>]
    sealed class Screen(string text) : Sheet(text);

    [VMView<Sheet<Shop>>]
    sealed class Shop(string text) : Sheet(text);

    [VMView<Sheet<Popup>>(IsOverlay = true)]
    sealed class Popup(string text) : Sheet(text);

    [VMView<Sheet<Passing>>(DestroyOnHide = true)]
    sealed class Passing(string text) : Sheet(text);

    [VMView<Sheet<BrokenScreen>>]
    sealed class BrokenScreen() : Sheet("")
    {
        public override string Text => throw new NotImplementedException();
    }

    [VMView<Sheet<Aging>>]
    sealed class Aging() : Sheet("")
    {
        public override string Text => Setups == 1 ? "new" : throw new NotImplementedException();
    }

    [VMView<Sheet<BrokenPopup>>(IsOverlay = true)]
    sealed class BrokenPopup() : Sheet("")
    {
        public override string Text => throw new NotImplementedException();
    }

    sealed class Homeless : ViewModel;
}
