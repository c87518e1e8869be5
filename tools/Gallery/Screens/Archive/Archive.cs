namespace Gallery;

/// <summary>The archive of somebody who has met about half of all minions. One family is complete.</summary>
sealed class Archive() : Entry("Screens")
{
    public override double Ready => 2;

    public override Node Create() => Show(Half);

    /// <param name="won">Makes the player meet whoever has been met.</param>
    /// <param name="save">Of another player.</param>
    public static Node Show(Action<Features> won, SaveData? save = null)
    {
        var (shell, archive) = Open(won, save);
        return shell.Show(shell.Home(), archive);
    }

    public static (SampleShell Shell, ArchiveUI.VM Archive) Open(Action<Features> won, SaveData? save = null)
    {
        var shell = new SampleShell(save: save);
        won(shell.Features);
        return (shell, new(shell.Features.Archive, shell.Features.AvatarGenerator, shell.Views));
    }

    public static void Half(Features features)
    {
        foreach (var avatar in features.AvatarGenerator.ReceivableConfigs.Where(config => config.EvolutionLevel == 0 && (config.ShardId % 5 != 2 || config is { Faction: AvatarFaction.Greenskins, Rarity: Rarity.Common })))
            Meet(features, avatar.ShardId, avatar is { Faction: AvatarFaction.Greenskins, Rarity: Rarity.Common } ? 2 : avatar.ShardId % 3);
    }

    /// <summary>A minion at this step and all before it.</summary>
    public static void Meet(Features features, int shardId, int step)
    {
        features.Avatars.GainSpecificShard(shardId, 100);
        var avatar = features.Avatars.AllAvatars.First(avatar => avatar.ShardId == shardId);
        if (avatar.EvolutionLevel < step)
            avatar.Evolve(step - avatar.EvolutionLevel);
    }
}

/// <summary>Somebody who has just begun.</summary>
sealed class ArchiveOfABeginner() : Entry("Screens")
{
    public override Node Create() => Archive.Show(features => features.Begin(), new());
}

/// <summary>Somebody who has everything, and has taken some of the rewards.</summary>
sealed class ArchiveOfEverybody() : Entry("Screens")
{
    public override Node Create()
    {
        var (shell, archive) = Archive.Open(All);
        archive.ShowCollection();
        return shell.Show(shell.Home(), archive);
    }

    static void All(Features features)
    {
        foreach (var shardId in features.AvatarGenerator.ReceivableShards.ToArray())
            Archive.Meet(features, shardId, 2);
        foreach (var family in features.Archive.Collections.Take(13))
            family.Claim();
    }
}

/// <summary>The families, the most complete ones first.</summary>
sealed class ArchiveFamilies() : Entry("Screens")
{
    public override Node Create()
    {
        var (shell, archive) = Archive.Open(Archive.Half);
        archive.ShowCollection();
        return shell.Show(shell.Home(), archive);
    }
}

/// <summary>The page of somebody who was met.</summary>
sealed class ArchivePage() : Entry("Screens")
{
    public override Node Create() => Show(config => config is { Name: "Nibknuckle", EvolutionLevel: 1 });

    public static Node Show(Predicate<AvatarConfig> fits, bool areSpecials = false)
    {
        var (shell, _) = Archive.Open(Archive.Half);
        var features = shell.Features;
        var page = new ArchiveAvatarUI.VM(features.Archive, features.AvatarGenerator, shell.Views).ForAvatar(features.Archive.Configs.First(config => fits(config)));
        if (areSpecials)
            page.ShowSpecialTab();
        return shell.Show(shell.Home(), page);
    }
}

/// <summary>The page of somebody whom nobody has met yet, open at what evolving leads to.</summary>
sealed class ArchivePageUnknown() : Entry("Screens")
{
    public override Node Create() => ArchivePage.Show(config => config is { Name: "Filchfur", EvolutionLevel: 1 }, areSpecials: true);
}

/// <summary>Four skills with all their values: as much as a leaf holds.</summary>
sealed class ArchivePageSpecials() : Entry("Screens")
{
    public override Node Create() => ArchivePage.Show(config => config is { Name: "Quillian", EvolutionLevel: 2 }, areSpecials: true);
}
