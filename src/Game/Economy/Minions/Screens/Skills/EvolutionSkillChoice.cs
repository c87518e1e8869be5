namespace Brindlefog;

/// <summary>
/// One of the two evolutions after which a minion learns a skill: the skills to choose from, the chosen one, and its level.
/// </summary>
/// <param name="Index">0 for the first evolution, 1 for the second.</param>
public sealed record EvolutionSkillChoice(IAvatar Avatar, int Index, AvatarGenerator Generator)
{
    const int Choices = 2;

    public AvatarSpecialEvolution Evolution => Avatar.EvolutionSpecial;

    /// <summary>The two skills to choose from. Empty until the minion has evolved that far.</summary>
    public IReadOnlyList<ActionConfig> Offered
    {
        get
        {
            var config = Generator.AllConfigs.FirstOrDefault(entry => entry.ShardId == Avatar.ShardId && entry.EvolutionLevel == Avatar.EvolutionLevel);
            var actions = config?.EvolutionSpecials.ElementAtOrDefault(Index)?.Actions ?? [];
            return actions.Count < Choices ? [] : actions;
        }
    }

    /// <summary>Index of the chosen skill; -1 for none.</summary>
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
            Evolution.UpgradeEvolutionSpecial1(amount: 1);
        else
            Evolution.UpgradeEvolutionSpecial2(amount: 1);
    }

    /// <summary>Describes a skill at the level it has when it is learned.</summary>
    public SkillDescription Describe(ActionConfig offered) => SkillDescription.ForAction(offered, offered, CreateSummon(offered, level: 0));

    /// <summary>Describes the chosen skill at its level, including artefacts. Null if none is chosen.</summary>
    public SkillDescription? DescribeSelected()
    {
        var (current, next) = Index == 0
            ? (Evolution.EvolutionSpecial1AtCurrentLevel, Evolution.EvolutionSpecial1AtNextLevel)
            : (Evolution.EvolutionSpecial2AtCurrentLevel, Evolution.EvolutionSpecial2AtNextLevel);
        return current is null || next is null ? null : SkillDescription.ForAction(current, next, CreateSummon(current, Level), Level);
    }

    Avatar? CreateSummon(IAction action, int level) =>
        action.IsSummon ? Generator.GenerateSummon(action.SummonId, action.SummonEvo, level, Avatar) : null;
}
