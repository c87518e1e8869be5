namespace Brindlefog;

/// <summary>The behaviours that the player can choose from.</summary>
public static class AvatarBehaviourFactory
{
    /// <summary>The player's choice for this minion, otherwise the default for its type.</summary>
    public static AvatarBehaviour ForAvatar(IBattleAvatar avatar) =>
        Find(avatar, avatar.SelectedBehaviourId) ?? GetDefaultBehaviourForAvatar(avatar);

    public static IReadOnlyList<AvatarBehaviour> GetAllAvatarBehaviours(IBattleAvatar avatar) =>
        [new AggressiveBehaviour(avatar), new RetreatingMeleeBehaviour(avatar), new SupportingBehaviour(avatar)];

    public static AvatarBehaviour GetDefaultBehaviourForAvatar(IBattleAvatar avatar) =>
        Find(avatar, GetDefaultBehaviourIdForAvatarType(avatar.Type))!;

    /// <summary>Melee minions are prudent, ranged ones support others, and tanks are aggressive: see <see cref="AvatarBehaviour.Id"/>.</summary>
    public static int GetDefaultBehaviourIdForAvatarType(AvatarType type) => type switch
    {
        AvatarType.Melee => 2,
        AvatarType.Ranged => 3,
        _ => 1,
    };

    static AvatarBehaviour? Find(IBattleAvatar avatar, int id) =>
        GetAllAvatarBehaviours(avatar).FirstOrDefault(behaviour => behaviour.Id == id);
}
