namespace Gallery;

/// <summary>A minion that has learned one skill and can learn another.</summary>
class MinionSpecials() : Entry("Screens")
{
    public override double ScreenshotDelay => 1.2;

    public override Node Create() => MinionDetail.Show(Fits, AvatarDetailedView.Tab.Specials);

    protected virtual bool Fits(IAvatar avatar)
    {
        if (avatar.EvolutionLevel < 2)
            return false;
        avatar.EvolutionSpecial.SelectEvolutionSpecial1(0);
        avatar.EvolutionSpecial.UpgradeEvolutionSpecial1(4);
        return true;
    }
}
