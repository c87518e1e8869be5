/*
 * Checks which popup, button or overlay reacts to clicks and keys when several of them lie on top
 * of each other. Each test case has its own small stage with a Views node that holds the popups.
 * The callbacks of buttons and popups append words to the list of actions, so that a test can
 * compare the number and the order of reactions at once. Popup builds view models whose buttons
 * log their own captions, and GetTop describes the uppermost popup.
 */
namespace Brindlefog.Tests;

public sealed class PopupTests : IDisposable
{
    readonly TestStage stage = new(320, 180);
    readonly Views views;
    readonly List<string> actions = [];

    public PopupTests() => views = stage.Show(new Views());

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Closing_an_error_message_shows_the_unchanged_question_below_it()
    {
        views.ShowPopup(Popup("Question?", "yes"));
        views.ShowPopup(Popup("Error!", "ok", "help"));
        stage.Wait(1);
        Assert.Equal(("Error!", 2), GetTop());

        // One Escape may close only the upper popup. The question below must still have its single
        // button.
        stage.PressKey(Key.Escape);
        stage.Wait(1);
        Assert.Equal(("Question?", 1), GetTop());
    }

    /// <summary>Enter must not choose between several buttons.</summary>
    [Theory]
    [InlineData(1, true, "closed ok")]
    [InlineData(2, true, "closed")]
    [InlineData(1, false, "ok")]
    public void A_click_outside_closes_a_popup_and_Enter_presses_its_only_button(int buttons, bool canBeClosed, string expected)
    {
        views.NavigateTo(new PopupUI.VM(
            "News",
            "",
            [.. Enumerable.Range(0, buttons).Select(_ => new PopupButtonUI.VM("ok", () => actions.Add("ok")))],
            canBeClosed,
            () => actions.Add("closed")));
        stage.Wait(1);
        // The point is near a corner, outside the popup. The close callback only logs, so the
        // popup stays and Enter can still press its button, which gives "closed ok". With two
        // buttons Enter does nothing, and a popup that can't be closed ignores the click.
        stage.Click(new Vector2(20, 20));
        stage.PressKey(Key.Enter);
        Assert.Equal(expected, string.Join(' ', actions));
    }

    [Fact]
    public void A_popup_button_ignores_the_second_click_of_a_double_click()
    {
        views.NavigateTo(Popup("Question?", "no", "yes"));
        stage.Wait(1);
        // Each button gets two clicks without a pause. The second is dropped, but this must not
        // block the first click on the other button.
        foreach (var button in views.FindDescendants<PopupButtonUI>())
        {
            stage.Click(button);
            stage.Click(button);
        }
        Assert.Equal(["no", "yes"], actions);
    }

    [Fact]
    public void A_double_click_does_not_answer_the_popup_that_its_first_click_has_opened()
    {
        views.ShowPopup(new PopupUI.VM("First", "", [new PopupButtonUI.VM("yes", () =>
        {
            actions.Add("first");
            views.NavigateTo(Popup("Second", "yes"));
        })]));
        stage.Wait(1);
        // Taken before the first click, because the only button of the second popup will appear at
        // the same point.
        var yes = views.FindDescendants<PopupButtonUI>().Single().CanvasCenter;
        for (var clicks = 1; clicks <= 2; clicks++)
        {
            stage.Press(yes, clicks);
            stage.Release();
        }
        Assert.Equal(["first"], actions);
        stage.Wait(1);
        // This click proves that the point does hit the button of the second popup, so the check
        // above can't pass just because the clicks missed.
        stage.Click(yes);
        Assert.Equal(["first", "yes"], actions);
    }

    /// <summary>
    /// The overlay has to cover even a popup with a sorting order as high as 10000.
    /// </summary>
    [Theory]
    [InlineData(Layers.Popups)]
    [InlineData(10000)]
    public void The_loading_overlay_blocks_all_clicks_and_keys(int order)
    {
        // The request stays open until SetResult is called, and the overlay with it.
        var response = new TaskCompletionSource();
        var question = new PopupUI.VM(
            "Delete it?", "",
            [
                new PopupButtonUI.VM("no", () => actions.Add("no")),
                new PopupButtonUI.VM("yes", () =>
                {
                    actions.Add("yes");
                    LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(() => response.Task, views).Forget();
                }),
            ],
            closeAction: () => actions.Add("closed"), sortingOrder: order);
        views.NavigateTo(question);
        stage.Wait(1);
        var buttons = views.FindDescendants<PopupButtonUI>().Select(button => button.CanvasCenter).ToList();
        // Two Tabs move the focus to the second button, "yes", and Enter presses it, which opens
        // the overlay.
        stage.PressKey(Key.Tab);
        stage.PressKey(Key.Tab);
        stage.PressKey(Key.Enter);
        // The first round comes right after the overlay has opened, the others one and two seconds
        // later, so input is tried both during and after its appearance.
        for (var i = 0; i < 3; i++)
        {
            stage.PressKey(Key.Enter);
            buttons.ForEach(stage.Click);
            stage.PressKey(Key.Tab);
            stage.PressKey(Key.Escape);
            stage.Wait(1);
        }
        Assert.Equal(["yes"], actions);

        response.SetResult();
        stage.Wait(1);
        // Once the request is done, keys must reach the popup again.
        stage.PressKey(Key.Escape);
        Assert.Equal(["yes", "closed"], actions);
    }

    [Fact]
    public void The_loading_overlay_stops_a_held_button_from_repeating()
    {
        var bought = 0;
        var response = new TaskCompletionSource();
        var button = stage.Show(new ExtendedButton(ButtonColor.Gold) { IsHoldable = true });
        button.SetCallback(() =>
        {
            bought++;
            LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(() => response.Task, views).Forget();
            return true;
        });
        // The button is held for two seconds without a release. The first purchase opens the
        // overlay, which never closes here, so a second one would mean that the repetition went on
        // beneath it.
        stage.Press(button);
        stage.Wait(2);
        Assert.Equal(1, bought);
    }

    [Fact]
    public void The_loading_overlay_shows_a_rotating_icon_and_closes_even_after_an_exception()
    {
        var response = new TaskCompletionSource();
        var work = LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(() => response.Task, views);
        stage.Step();
        var icon = Assert.Single(Assert.Single(views.FindDescendants<LoadingOverlayUI>()).FindDescendants<Icon>());
        var angle = icon.Rotation;
        stage.Wait(.5);
        Assert.NotEqual(angle, icon.Rotation);

        response.SetException(new IOException("The connection was lost."));
        // The exception has to reach the caller, and the overlay must disappear all the same, or
        // it would block the game for good.
        Assert.Throws<IOException>(() => stage.Run(work));
        stage.Wait(1);
        Assert.Empty(views.FindDescendants<LoadingOverlayUI>());
    }

    PopupUI.VM Popup(string title, params string[] buttons) => new(
        title, "", [.. buttons.Select(text => new PopupButtonUI.VM(text, () => actions.Add(text)))]);

    (string Title, int Buttons) GetTop()
    {
        // The popup shown last comes last in the tree and lies on top. Hidden ones are skipped.
        var popup = views.FindDescendants<PopupUI>(onlyActive: true).Last();
        return (popup.ViewModel.TitleText, popup.FindDescendants<PopupButtonUI>().Count());
    }
}
