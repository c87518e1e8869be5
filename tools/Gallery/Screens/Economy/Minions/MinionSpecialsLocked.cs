namespace Gallery;

/// <summary>It has evolved once.</summary>
sealed class MinionSpecialsLocked : MinionSpecials
{
    protected override bool Fits(IAvatar avatar) => avatar.EvolutionLevel == 1;
}
