namespace Brindlefog.Tests;

[Collection(TextsFixture.Name)]
public sealed class AgeQuestionTests
{
    [Theory]
    [InlineData("3", false)]
    [InlineData("4", true)]
    public void Somewhere_the_age_is_asked_first(string age, bool isOldEnough)
    {
        using var stage = new TestStage(640, 360);
        var views = stage.Show(new Views());
        var folder = Directory.CreateTempSubdirectory();
        var service = new SDKConsentService(new Preferences(new DataFolder(folder.FullName)), new("US")) { Views = views };
        Assert.True(service.CheckUserConsent());
        stage.Wait(1);
        var popup = views.FindBelow<SDKAndroidDefaultPopup>().Single();
        var field = popup.FindBelow<TextField>().Single();
        stage.Click(field);
        stage.Type("x");
        stage.PressKey(Key.Enter);
        Assert.Null(service.Age);
        stage.Click(field);
        stage.PressKey(Key.Backspace);
        stage.Type(age);
        stage.PressKey(Key.Enter);
        stage.Step();
        Assert.Equal(isOldEnough ? SDKAndroidDefaultPopup.Page.Start : SDKAndroidDefaultPopup.Page.TooYoung, popup.ViewModel.CurrentPage);
        Assert.False(service.WasUserAskedForConsentBefore());
        folder.Delete(recursive: true);
    }
}
