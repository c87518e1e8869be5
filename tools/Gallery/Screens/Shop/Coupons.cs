/*
 * Shows two screens for entering codes over the home screen. The first also overrides Use, which
 * types a code into the shown screen and presses a button, so that the picture has the answer in
 * it.
 */
namespace Gallery;

/// <summary>After an unknown code.</summary>
sealed class CouponsWrong() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Home(), new PromoCodesUI.VM(shell.Views, shell.Features.PromoCodes));
    }

    public override void Use(TestStage stage, Node shown)
    {
        stage.Wait(.5);
        // Single throws unless exactly one text field is found below the shown node.
        stage.Click(shown.FindDescendants<TextField>().Single());
        stage.Type("FREE-GOLD-NOW1");
        stage.Click(shown.FindDescendants<PromoCodesUI>().Single().FindDescendants<TextButton>().Last());
    }
}

/// <summary>The codes of the settings have a pattern.</summary>
sealed class CouponsOfTheSettings() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Home(), new CouponWindow.VM(shell.Features.Coupons.Module, new(null, () => null, _ => { }), shell.Views));
    }
}
