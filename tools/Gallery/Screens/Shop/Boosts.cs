namespace Gallery;

/// <summary>Two boosts are active, and one of them has used its free film.</summary>
sealed class Boosts() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = Run();
        return shell.Show(shell.Home(), new AdsBonusUI.VM(shell.Features.Ads, shell.Features.Currencies, shell.Features.Config.Films, shell.Views));
    }

    /// <param name="all">Whether every boost is active.</param>
    public static SampleShell Run(bool all = false)
    {
        var shell = new SampleShell();
        var ads = shell.Features.Ads;
        ads.HpBonus.Extend(withFreeAd: true);
        ads.AccelerateBonus.Extend(withFreeAd: false);
        if (all)
            ads.ExtendAllBoniALittleBit();
        return shell;
    }
}

sealed class BoostOffer() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        // The home screen comes first, because the offer shows a way to its shop.
        var home = shell.Home();
        var offer = new AdsOfferPreBattlePopupUI.VM(shell.Features.Ads, shell.Features.Currencies, shell.Views, () => { });
        return shell.Show(home, new MainRaidVM(shell.Raids()), offer);
    }
}

/// <summary>All active boosts on the home screen.</summary>
sealed class BoostStrip() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = Boosts.Run(all: true);
        return shell.Show(shell.Home());
    }
}

/// <summary>The same beside the title of another screen.</summary>
sealed class BoostStripElsewhere() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = Boosts.Run(all: true);
        return shell.Show(shell.Home(), new ArchiveUI.VM(shell.Features.Archive, shell.Features.AvatarGenerator, shell.Views, null));
    }
}
