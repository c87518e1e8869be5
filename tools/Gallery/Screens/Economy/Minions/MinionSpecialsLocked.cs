namespace Gallery;

/// <summary>For a minion that has evolved only once.</summary>
sealed class MinionSpecialsLocked : MinionSpecials
{
    protected override bool Fits(IAvatar avatar) => avatar.EvolutionLevel == 1;
}
