/*
 * Builds currencies, avatars, artefacts and rewards over one SaveData and one ConfigData, with
 * each generator created before the objects that take it. The World itself plays the features
 * around the economy: it is passed to Rewards under several interfaces and notes in Received, as
 * text, what it is given. Restart builds another World from a clone of the save, so a test can
 * compare the state before and after.
 */
namespace Brindlefog.Tests;

/// <summary>The economy of one player with the shipped configuration, put together as in the running game.</summary>
sealed class World : IGoldBoost, IRewardAds, IAdBonus, ITrapStock, IProfileUnlocks, IPassUnlocks
{
    /// <summary>
    /// Loaded once and shared by the Worlds that get no config, so a test that needs other values
    /// must pass its own ConfigData instead of changing this one.
    /// </summary>
    static readonly ConfigData shipped = ShippedConfiguration.Load();

    public World(SaveData? save = null, ConfigData? config = null)
    {
        Save = save ?? new SaveData();
        Config = config ?? shipped;
        ArtefactGenerator = new ArtefactGenerator(Config.Artefacts);
        AvatarGenerator = new AvatarGenerator(Config.Avatars, ArtefactGenerator);
        // The fixed seed makes the random numbers of the battleground the same in each run.
        SquadGenerator = new SquadGenerator(AvatarGenerator, new Battleground(new RandomGenerator(1)));
        Currencies = new Currencies(Config.Currency, () => Shop, Screens, Save.Currency, _ => { });
        Avatars = new Avatars(
            Save.Avatars, Save.Groups, Save.PublicGame, Save.Artefacts, AvatarGenerator, SquadGenerator, () => Config.SquadSize, () => 22, () => true);
        Artefacts = new Artefacts(Save.Artefacts, ArtefactGenerator);
        Rewards = new Rewards(
            Save.Rewards, Currencies, Avatars, Artefacts, this, this, this, this, this, Screens, () => Saves++);
    }

    public SaveData Save { get; }

    public ConfigData Config { get; }

    public Screens Screens { get; } = new();

    public Screens.Shop Shop { get; } = new();

    public ArtefactGenerator ArtefactGenerator { get; }

    public AvatarGenerator AvatarGenerator { get; }

    public SquadGenerator SquadGenerator { get; }

    public Currencies Currencies { get; }

    public Avatars Avatars { get; }

    public Artefacts Artefacts { get; }

    public Rewards Rewards { get; }

    /// <summary>
    /// Counts the calls of the save callback given to Rewards, which does nothing else.
    /// </summary>
    public int Saves { get; private set; }

    public float GoldBoost { get; set; }

    public IAdBonus RewardBonus => this;

    public bool IsActive { get; set; }

    public float BonusFactor => 100;

    /// <summary>What came to features outside the economy.</summary>
    public List<string> Received { get; } = [];

    /// <summary>The game started again from what was saved.</summary>
    public World Restart(ConfigData? config = null) => new(Save.Clone(), config ?? Config);

    /// <summary>
    /// Last takes the hindmost avatar in the list if several have this shard ID, and throws if
    /// there is none after the gain.
    /// </summary>
    public IAvatar Gain(int shardId, int shards)
    {
        Avatars.GainSpecificShard(shardId, shards);
        return Avatars.AllAvatars.Last(avatar => avatar.ShardId == shardId);
    }

    public void ExtendAdsFreeExpirationDate(double seconds) => Received.Add($"{seconds} s without advertisements");

    public void GainTrap(RewardTrapConfig trap) => Received.Add($"{trap.Amount} of trap {trap.ID}");

    public void UnlockProfilePicture(int pictureId) => Received.Add($"picture {pictureId}");

    public void UnlockProfileFrame(int frameId) => Received.Add($"frame {frameId}");

    public void UnlockPass(PassType pass) => Received.Add($"pass {pass}");
}
