/*
 * Builds Features from a save and configuration, replacing the outside world with fakes, and
 * forwards the parts that tests use. Chance has a fixed seed, time comes from a manual clock if
 * one is given, and saving merely counts. It also serves as the gold boost source for tests that
 * construct CurrencyBoni themselves.
 */
namespace Brindlefog.Tests;

/// <summary>The game of one player with the shipped configuration, without screens and server.</summary>
sealed class TestGame : IGoldBoost
{
    static readonly ConfigData shipped = ShippedConfiguration.Shared;

    readonly ManualClock? clock;

    public TestGame(
        SaveData? save = null, ConfigData? config = null, IViews? views = null, ManualClock? clock = null, PalomirBackend? backend = null,
        ITolvanConfigManager? identifiers = null)
    {
        this.clock = clock;
        // Views is set by its initializer before this body runs. A test that passes its own views
        // must inspect those, since the Views property then shows nothing of the game.
        var offline = FeatureDependencies.Offline(views ?? Views);
        Features = new(config ?? shipped, save ?? new SaveData(), offline with
        {
            Backend = backend ?? offline.Backend,
            ExternalServiceSettings = identifiers,
            Random = new(1),
            GetShop = () => Shop,
            AdService = AdService,
            Save = () => SaveCount++,
            Now = clock is null ? () => DateTime.UtcNow : () => clock.Now,
        });
    }

    public Features Features { get; }

    public SaveData Save => Features.Save;

    public ConfigData Config => Features.Config;

    public FakeViews Views { get; } = new();

    public FakeViews.Shop Shop { get; } = new();

    /// <summary>Has no ads unless a test enables them.</summary>
    public FakeAdService AdService { get; } = new() { Loads = false };

    public AvatarGenerator AvatarGenerator => Features.AvatarGenerator;

    public SquadGenerator SquadGenerator => Features.SquadGenerator;

    public Currencies Currencies => Features.Currencies;

    public Avatars Avatars => Features.Avatars;

    public Artefacts Artefacts => Features.Artefacts;

    public Ads Ads => Features.Ads;

    public Rewards Rewards => Features.Rewards;

    /// <summary>
    /// Grows by one whenever the game asks to be saved; nothing is written.
    /// </summary>
    public int SaveCount { get; private set; }

    /// <summary>Percent, as earned by resets.</summary>
    public float GoldBoost
    {
        get => Features.Reset.GoldBoost;
        // Stores the stage that yields the boost. The cast drops fractions, so a value between two
        // stages reads back as the lower one.
        set => Save.Reset.MaxResetStage = (int)(value / Config.Reset.GoldBoostPerStage);
    }

    /// <summary>Starts the game again from its save.</summary>
    public TestGame Restart(ConfigData? config = null) => new(Save.Clone(), config ?? Config, clock: clock);

    public IAvatar Gain(string minion, int shards) => Gain(AvatarGenerator.NameToShardId(minion, 0), shards);

    /// <summary>
    /// Returns the last minion with this shard id, and throws if the gain produced none, as with an
    /// id that has no configuration.
    /// </summary>
    public IAvatar Gain(int shardId, int shards)
    {
        Avatars.GainSpecificShard(shardId, shards);
        return Avatars.AllAvatars.Last(avatar => avatar.ShardId == shardId);
    }
}
