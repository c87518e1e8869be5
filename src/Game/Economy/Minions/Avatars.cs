namespace Brindlefog;

/// <summary>The player's minions and the squads made of them.</summary>
public sealed class Avatars : ViewModel
{
    readonly AvatarsData data;
    readonly AvatarGroupsData groups;
    readonly PublicGameData publicGame;
    readonly SquadGenerator squadGenerator;
    readonly Func<int> getMaxSquadSize;
    readonly Func<int> getMaxPlacements;
    readonly Func<bool> isArenaUnlocked;
    readonly List<IAvatar> avatars;

    /// <param name="inventory">Gets the artefacts that a minion wears beyond its slots.</param>
    /// <param name="getMaxPlacements">On how many places of the battlefield a minion can stand.</param>
    public Avatars(
        AvatarsData data, AvatarGroupsData groups, PublicGameData publicGame, ArtefactsData inventory,
        AvatarGenerator avatarGenerator, SquadGenerator squadGenerator, Func<int> getMaxSquadSize, Func<int> getMaxPlacements, Func<bool> isArenaUnlocked)
    {
        this.data = data;
        this.groups = groups;
        this.publicGame = publicGame;
        AvatarGenerator = avatarGenerator;
        this.squadGenerator = squadGenerator;
        this.getMaxSquadSize = getMaxSquadSize;
        this.getMaxPlacements = getMaxPlacements;
        this.isArenaUnlocked = isArenaUnlocked;
        avatars = [.. data.Avatars.Where(IsKnown).Select(record => Wake(record, inventory))];
    }

    public AvatarGenerator AvatarGenerator { get; }

    public FilterData FilterData => data.FilterData;

    public IReadOnlyList<IAvatar> AllAvatars => avatars;

    /// <summary>Who is not in the squad on the table.</summary>
    public IEnumerable<IAvatar> RosterAvatars
    {
        get
        {
            var inSquad = ActiveGroup.AvatarIDs.ToHashSet();
            return avatars.Where(avatar => !inSquad.Contains(avatar.Id));
        }
    }

    public IEnumerable<IAvatar> ActiveAvatars => MembersOf(ActiveGroup);

    public IEnumerable<IAvatar> RaidAvatars => MembersOf(RaidGroup);

    public IEnumerable<IAvatar> PvPAvatars => MembersOf(PvPGroup);

    /// <summary>Somebody sits at home while the squad that goes to raids has room left.</summary>
    public bool HasRaidReserves => RaidAvatars.Count() < getMaxSquadSize()
        && avatars.Exists(avatar => avatar is { IsRecruitable: true, IsAvailable: true } && RaidGroup.GetPlacement(avatar) == -1);

    /// <summary>A new squad for a fight, on the places that the player chose.</summary>
    public ISquad RaidSquad => squadGenerator.Generate(RaidAvatars, RaidGroup, true);

    public ISquad PvPSquad => squadGenerator.Generate(PvPAvatars, PvPGroup, true);

    /// <summary>The squad that the player is putting together.</summary>
    public AvatarGroupData ActiveGroup => groups[ActiveSquadIndex];

    public AvatarGroupData RaidGroup => groups.RaidGroup;

    public AvatarGroupData PvPGroup => groups.PvPGroup;

    public int ActiveSquadIndex { get; set => setProperty(ref field, value); }

    public int RaidSquadIndex
    {
        get => groups.RaidGroupIndex;
        set => setProperty(() => groups.RaidGroupIndex, index => groups.RaidGroupIndex = index, value);
    }

    public int PvPSquadIndex => groups.PvPGroupIndex;

    public int NewAvatarGainedThisSession
    {
        get;
        private set => setProperty(ref field, value);
    }

    /// <summary>The missing minion that is easiest to get.</summary>
    public int? NextUnreceivedShardId => GetUnreceivedAvatarConfigs().FirstOrDefault()?.ShardId;

    /// <summary>Another player's arena squad.</summary>
    public ISquad SquadFromGameData(PublicGameData gameData, bool isPlayer) => squadGenerator.Generate(gameData, isPlayer);

    /// <summary>Somewhere on the battlefield, for squads that nobody has lined up.</summary>
    public IReadOnlyList<int> GetRandomPlaces(int count) => squadGenerator.GetRandomSquadPlacementPositions(count);

    public bool IsSquadIndexUnlocked(int index) => index != groups.PvPGroupIndex || isArenaUnlocked();

    public IEnumerable<int> GetGroupIndexesForAvatar(IAvatar avatar) =>
        groups.Groups.Index().Where(entry => entry.Item.GetPlacement(avatar) != -1).Select(entry => entry.Index);

    public AvatarConfig? GetConfig(int shardId) => AvatarGenerator.GetConfigByShardId(shardId, true);

    /// <summary>Whose shards can be in the pack.</summary>
    public IReadOnlyList<AvatarConfig> GetPackContent(ShardPackConfig? pack) =>
        pack is null ? [] : AvatarGenerator.FindConfigs(pack.Rarity, pack.Faction, pack.Type, false, false);

    public AvatarConfig? GetRandomAvatarForPack(ShardPackConfig? pack) =>
        GetPackContent(pack) is { Count: > 0 } content ? content.Random() : null;

    /// <summary>Winnable minions that the player lacks, common ones first.</summary>
    public IEnumerable<AvatarConfig> GetUnreceivedAvatarConfigs()
    {
        var owned = avatars.Select(avatar => avatar.ShardId).ToHashSet();
        return AvatarGenerator.ReceivableConfigs
            .Where(config => !owned.Contains(config.ShardId))
            .OrderBy(config => config.Rarity)
            .ThenBy(config => config.ShardId);
    }

    public void AddToActiveSquad(IAvatar avatar)
    {
        if (!avatar.IsAvailable || ActiveAvatars.Count() >= getMaxSquadSize() || ActiveGroup.GetPlacement(avatar) != -1)
            return;
        ActiveGroup.AddEntry(avatar, getMaxPlacements);
        Sounds.Play("Artifact_Equip");
        TellSquadChange();
    }

    public void RemoveFromActiveSquad(IAvatar avatar)
    {
        if (!ActiveAvatars.Contains(avatar))
            return;
        ActiveGroup.RemoveEntry(avatar);
        TellSquadChange();
    }

    /// <summary>They are needed elsewhere.</summary>
    public void RemoveFromAllSquads(IEnumerable<IAvatar> leaving)
    {
        foreach (var avatar in leaving)
        {
            foreach (var group in groups.Groups)
                group.RemoveEntry(avatar);
        }
        TellSquadChange();
    }

    /// <summary>They come back to where they stood.</summary>
    public void ReturnToRaidSquad(IEnumerable<AvatarGroupEntry> returning)
    {
        foreach (var entry in returning)
            RaidGroup.AddEntry(entry);
        TellSquadChange();
    }

    public IAvatar AddNewAvatar(AvatarData record)
    {
        data.AddData(record);
        var avatar = AvatarGenerator.Generate(record);
        avatars.Add(avatar);
        onPropertyChanged(nameof(RosterAvatars));
        NewAvatarGainedThisSession++;
        return avatar;
    }

    /// <summary>Who gets the shards that come: after a split it is the copy.</summary>
    public IAvatar? FindCollector(int shardId) => avatars.Find(avatar => avatar.ShardId == shardId && !avatar.WasSplit);

    /// <summary>Shards of a minion that the player has, or has from now on.</summary>
    public void GainSpecificShard(int shardId, int amount)
    {
        if (amount < 1 || shardId < 0 || GetConfig(shardId) is null)
            return;
        var avatar = FindCollector(shardId) ?? AddNewAvatar(AvatarGenerator.GenerateNew(shardId, 0));
        var before = avatar.Shards;
        avatar.GainShards(amount);
        onPropertyChanged(nameof(GainSpecificShard), avatar, avatar.Shards, before);
    }

    /// <summary>Shards of a minion that the player lacks. Nothing when there is none.</summary>
    public void GainNewShard(int amount)
    {
        if (NextUnreceivedShardId is { } shardId)
            GainSpecificShard(shardId, amount);
    }

    /// <summary>Shards of a minion that the player has begun to collect, or else of any owned one. For developers.</summary>
    public void GainExistingShard(int amount)
    {
        var begun = avatars.Where(avatar => !avatar.IsRecruitable).ToList();
        var candidates = begun.Count > 0 ? begun : avatars;
        if (candidates.Count > 0)
            GainSpecificShard(candidates.Random().ShardId, amount);
    }

    /// <summary>Makes a second copy, which gets the shards beyond the threshold and all later ones.</summary>
    public void Split(IAvatar avatar)
    {
        var shards = avatar.Shards + avatar.RequiredShardsForRecrution - avatar.RequiredShardsForAvatarSplit;
        AddNewAvatar(AvatarGenerator.GenerateNew(avatar.ShardId, shards));
        avatar.MarkAsSplit();
    }

    public void Reset()
    {
        foreach (var avatar in avatars)
            avatar.ResetUpgrades();
    }

    /// <summary>Shows other players the present arena squad.</summary>
    public void UpdatePublicGameData()
    {
        if (PvPGroup.Members.Count == 0)
            return;
        publicGame.ArenaGroup.RemoveAll();
        PvPGroup.CopyMembersToGroup(publicGame.ArenaGroup);
        publicGame.ArenaMinions.Clear();
        publicGame.ArenaMinions.AddRange(data.Avatars.Where(record => publicGame.ArenaGroup.AvatarIDs.Contains(record.Id)));
        Log.Info($"The arena squad seen by others is now {string.Join(", ", publicGame.ArenaMinions.Select(minion => minion.ShardId))}.");
    }

    protected override void onDispose()
    {
        foreach (var avatar in avatars.OfType<Avatar>())
            avatar.Dispose();
        base.onDispose();
    }

    bool IsKnown(AvatarData record)
    {
        if (AvatarGenerator.Knows(record))
            return true;
        // It stays in the save: a later configuration may bring it back.
        Log.Warning($"The save has a minion {record.ShardId} that is not configured. It is not shown.");
        return false;
    }

    IAvatar Wake(AvatarData record, ArtefactsData inventory)
    {
        if (record.Artefacts.Count > Avatar.SlotCount)
        {
            inventory.Artefacts.AddRange(record.Artefacts.Skip(Avatar.SlotCount));
            record.Artefacts.RemoveRange(Avatar.SlotCount, record.Artefacts.Count - Avatar.SlotCount);
        }
        return AvatarGenerator.Generate(record);
    }

    IEnumerable<IAvatar> MembersOf(AvatarGroupData group) =>
        group.AvatarIDs.Select(id => avatars.Find(avatar => avatar.Id == id)).OfType<IAvatar>();

    void TellSquadChange()
    {
        onPropertyChanged(nameof(RosterAvatars));
        onPropertyChanged(nameof(ActiveAvatars));
    }
}
