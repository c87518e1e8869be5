namespace Gallery;

/// <summary>Both skills chosen and upgraded, with the most and the longest values.</summary>
sealed class MinionSpecialsFull : MinionSpecials
{
    protected override bool Fits(IAvatar avatar)
    {
        if (avatar.Name != "Filchfur")
            return false;
        avatar.Evolve(2 - avatar.EvolutionLevel);
        avatar.EvolutionSpecial.SelectEvolutionSpecial1(0);
        avatar.EvolutionSpecial.SelectEvolutionSpecial2(1);
        avatar.EvolutionSpecial.UpgradeEvolutionSpecial1(6);
        avatar.EvolutionSpecial.UpgradeEvolutionSpecial2(3);
        return true;
    }
}
