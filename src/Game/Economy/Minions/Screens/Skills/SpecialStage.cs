namespace Brindlefog;

/// <summary>
/// One of the two evolutions after which a minion learns something: what there is to choose from, what was chosen, and how good
/// it has become in that.
/// </summary>
/// <param name="Avatar">Who learns.</param>
/// <param name="Index">0 for the first evolution.</param>
/// <param name="Generator">Knows what is on offer, and who is called for help.</param>
public sealed record SpecialStage(IAvatar Avatar, int Index, AvatarGenerator Generator)
{
    const int Choices = 2;

    public AvatarSpecialEvolution Evolution => Avatar.EvolutionSpecial;

    /// <summary>The two skills on offer; none as long as the minion hasn't evolved so far.</summary>
    public IReadOnlyList<ActionConfig> Offered
    {
        get
        {
            var step = Generator.AllConfigs.FirstOrDefault(config => config.ShardId == Avatar.ShardId && config.EvolutionLevel == Avatar.EvolutionLevel);
            var actions = step?.EvolutionSpecials.ElementAtOrDefault(Index)?.Actions ?? [];
            return actions.Count < Choices ? [] : actions;
        }
    }

    /// <summary>The place of the chosen skill, -1 for none.</summary>
    public int Selected => Index == 0 ? Evolution.EvolutionsSpecial1Idx : Evolution.EvolutionsSpecial2Idx;

    public int Level => Index == 0 ? Evolution.EvolutionSpecial1UpgradeLevel : Evolution.EvolutionSpecial2UpgradeLevel;

    public bool HasNextUpgrade => Index == 0 ? Evolution.EvolutionSpecial1HasNextUpgrade : Evolution.EvolutionSpecial2HasNextUpgrade;

    public CurrencyData UpgradeCost => Evolution.CalculateUpgradeCost(Index, Selected);

    public CurrencyData CostOf(int choice) => Evolution.CalculateUnlockCost(Index, choice);

    public void Select(int choice)
    {
        if (Index == 0)
            Evolution.SelectEvolutionSpecial1(choice);
        else
            Evolution.SelectEvolutionSpecial2(choice);
    }

    public void Upgrade()
    {
        if (Index == 0)
            Evolution.UpgradeEvolutionSpecial1(1);
        else
            Evolution.UpgradeEvolutionSpecial2(1);
    }

    /// <summary>A skill on offer, as it is when it is learned.</summary>
    public SkillDescription Describe(ActionConfig offered) => SkillDescription.ForAction(offered, offered, Helper(offered, 0));

    /// <summary>The chosen skill at its level, with what the minion wears; nothing without one.</summary>
    public SkillDescription? DescribeSelected()
    {
        var (current, next) = Index == 0
            ? (Evolution.EvolutionSpecial1AtCurrentLevel, Evolution.EvolutionSpecial1AtNextLevel)
            : (Evolution.EvolutionSpecial2AtCurrentLevel, Evolution.EvolutionSpecial2AtNextLevel);
        return current is null || next is null ? null : SkillDescription.ForAction(current, next, Helper(current, Level), Level);
    }

    Avatar? Helper(IAction action, int level) =>
        action.IsSummon ? Generator.GenerateSummon(action.SummonId, action.SummonEvo, level, Avatar) : null;
}
