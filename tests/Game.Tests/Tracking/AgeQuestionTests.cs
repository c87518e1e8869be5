/*
 * Checks the age page that precedes the consent question in the US, by typing into the real popup
 * on a test stage, and the fitter that keeps a popup inside the screen's safe area. The consent
 * service gets an empty temporary folder, so it remembers no earlier answer.
 */
namespace Brindlefog.Tests;

/// <summary>
/// Test classes of one xUnit collection don't run at the same time, so these tests never overlap
/// with the others that name TextsFixture.
/// </summary>
[Collection(TextsFixture.Name)]
public sealed class AgeQuestionTests
{
    /// <summary>
    /// The two ages lie on either side of the limit: 3 is refused and 4 is accepted.
    /// </summary>
    [Theory]
    [InlineData("3", false)]
    [InlineData("4", true)]
    public void Players_in_the_US_are_asked_for_their_age_first(string age, bool isOldEnough)
    {
        using var stage = new TestStage(640, 360);
        var views = stage.Show(new Views());
        var folder = Directory.CreateTempSubdirectory();
        var service = new SDKConsentService(new Preferences(new DataFolder(folder.FullName)), new("US")) { Views = views };
        Assert.True(service.CheckUserConsent());
        stage.Wait(1);
        var popup = views.FindDescendants<SDKAndroidDefaultPopup>().Single();
        var field = popup.FindDescendants<TextField>().Single();
        stage.Click(field);
        // A text that isn't a number must leave the age unset. It stays in the field, so it is
        // deleted below before the real age is typed.
        stage.Type("x");
        stage.PressKey(Key.Enter);
        Assert.Null(service.Age);
        stage.Click(field);
        stage.PressKey(Key.Backspace);
        stage.Type(age);
        stage.PressKey(Key.Enter);
        stage.Step();
        Assert.Equal(isOldEnough ? SDKAndroidDefaultPopup.Page.Start : SDKAndroidDefaultPopup.Page.Age, popup.ViewModel.CurrentPage);
        Assert.Equal(!isOldEnough, popup.ViewModel.AgeVerification.IsTooYoung);
        // Giving an age isn't an answer to the consent question, whatever the age.
        Assert.False(service.WasUserAskedForConsentBefore());
        folder.Delete(recursive: true);
    }

    [Fact]
    public void The_safe_area_fitter_keeps_its_parent_inside_the_safe_area_of_the_screen()
    {
        using var stage = new TestStage(1920, 1080);
        var popup = stage.Show(new Node { PinnedTo = Anchors.Fill, Children = [new SDKSafeAreaFitter()] });
        Assert.Equal(new(1920, 1080), popup.Size);
        stage.Window.SafeArea = new(new(0, 0), new(1280, 680));
        stage.Window.Resize(1280, 720);
        stage.Step();
        // The canvas is 1920 units wide for 1280 pixels, so a pixel is 1.5 units and the safe
        // height of 680 pixels becomes 1020. The fitter is the child, but it is the parent that
        // shrinks.
        Assert.Equal((1920f, 1020f, 0f), (popup.Width, popup.Height, popup.LocalToCanvas(popup.Bounds.Min).Y));
    }
}
