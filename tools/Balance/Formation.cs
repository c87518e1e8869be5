namespace Brindlefog.Balance;

/// <summary>Places minions as sensible players do: tanks in front, ranged ones at the back.</summary>
static class Formation
{
    public static void Place(IAvatar avatar, AvatarGroupData group)
    {
        int[] preferred = avatar.Type switch
        {
            AvatarType.Tank => [2, 3, 1, 4, 0, 5],
            AvatarType.Melee => [8, 7, 9, 6, 10],
            _ => [13, 14, 12, 15, 11, 16],
        };
        var taken = group.Members.Select(member => member.Placement).ToHashSet();
        group.AddEntry(avatar, preferred.Concat(Enumerable.Range(0, 22)).First(placement => !taken.Contains(placement)));
    }
}
