/*
 * Checks how popups stack, answer and close, and that the loading overlay disappears when its work
 * fails. Popup builds view models whose buttons add their text to answers, and Top reads the title
 * and button count of the uppermost active popup.
 */
namespace Brindlefog.Tests;

public sealed class PopupTests : IDisposable
{
    readonly TestStage stage = new(320, 180);
    readonly Views views;
    readonly List<string> answers = [];

    public PopupTests() => views = stage.Show(new Views());

    public void Dispose() => stage.Dispose();

    [Fact]
    public void An_error_above_a_question_leaves_the_question_as_it_was()
    {
        views.NavigateTo(Popup("Question?", "yes"));
        views.NavigateTo(Popup("Error!", "ok", "help"));
        stage.Wait(1);
        Assert.Equal(("Error!", 2), Top());

        // Escape closes only the error, so the question is on top again with its single button.
        stage.PressKey(Key.Escape);
        stage.Wait(1);
        Assert.Equal(("Question?", 1), Top());
    }

    [Fact]
    public void The_second_click_of_a_double_click_is_no_second_answer()
    {
        views.NavigateTo(Popup("Question?", "no", "yes"));
        stage.Wait(1);
        foreach (var button in views.FindBelow<PopupButtonUI>())
        {
            stage.Click(button);
            // Four clicks in all must give just two answers, one for each button.
            stage.Click(button);
        }
        Assert.Equal(["no", "yes"], answers);
    }

    [Fact]
    public void The_loading_overlay_goes_also_after_an_error()
    {
        // Keeps the work pending until the test ends it, so the overlay can be seen first.
        var end = new TaskCompletionSource();
        var work = LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(() => end.Task, views);
        stage.Step();
        Assert.Single(views.FindBelow<LoadingOverlayUI>());

        end.SetException(new IOException("The server fell over."));
        // The overlay must pass the exception on to the caller, not swallow it.
        Assert.Throws<IOException>(() => stage.Run(work));
        stage.Wait(1);
        Assert.Empty(views.FindBelow<LoadingOverlayUI>());
    }

    PopupUI.VM Popup(string title, params string[] buttons) => new(
        title, "", [.. buttons.Select(text => new PopupButtonUI.VM(text, () => answers.Add(text)))], closeAction: views.NavigateBack);

    (string Title, int Buttons) Top()
    {
        var popup = views.FindBelow<PopupUI>(onlyActive: true).Last();
        return (popup.ViewModel.TitleText, popup.FindBelow<PopupButtonUI>().Count());
    }
}
