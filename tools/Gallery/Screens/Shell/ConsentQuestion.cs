using System.Globalization;

namespace Gallery;

/// <summary>The butler asks for consent before the game begins. In one region he asks for the age first.</summary>
/// <param name="steps">Number of clicks before the picture is taken.</param>
/// <param name="region">Region of the system.</param>
/// <param name="age">The age that is typed.</param>
abstract class ConsentQuestion(int steps = 0, string region = "DE", string age = "") : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        ServiceManager.UnRegisterAll();
        ServiceManager.Register(new AttributionSDKConsentAdapter());
        var service = new SDKConsentService(new Preferences(DataFolder.CreateTemporary()), new RegionInfo(region));
        var screen = shell.Show(shell.Loading());
        Ask(service, shell.Views);
        return screen;
    }

    protected virtual void Ask(SDKConsentService service, IViews views) => new SDKAndroidDefaultPopup.VM(service, views, null, needConsent: true).OpenWindow();

    public override void Use(TestStage stage, Node shown)
    {
        if (shown.FindDescendants<TextField>().FirstOrDefault() is { } field)
            field.Text = age;
        for (var i = 0; i < steps; i++)
        {
            stage.Wait(1);
            stage.Click(shown.FindDescendants<SDKAndroidDefaultPopup>().First().FindDescendants<TextButton>().First());
        }
    }
}

sealed class ConsentStart() : ConsentQuestion;

sealed class ConsentConfigure() : ConsentQuestion(steps: 1);

sealed class ConsentAge() : ConsentQuestion(region: "US", age: "37");

sealed class ConsentTooYoung() : ConsentQuestion(steps: 1, "US", "3");

/// <summary>As on systems that ask for consent themselves.</summary>
sealed class ConsentAnnouncement() : ConsentQuestion
{
    protected override void Ask(SDKConsentService service, IViews views) => views.Show(new SDKIOSDefaultPopup.VM(service, views, () => { }));
}
