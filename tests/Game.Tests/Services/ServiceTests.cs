/*
 * Exercises three pieces of game plumbing: the static ServiceManager registry with the language
 * and player data services built on it, and the separate Swarm simulation. The registry is shared
 * state, so Dispose empties it after each test and a test registers what it needs before asking
 * for it. The nested Polyglot and Levels are small providers whose constructor arguments, counters
 * and events let a test see what the registry and its helpers did with them.
 */
namespace Brindlefog.Tests;

/// <summary>Services, their languages, and what they know about the player.</summary>
[Collection(TextsFixture.Name)]
public sealed class ServiceTests : IDisposable
{
    public void Dispose() => ServiceManager.UnRegisterAll();

    [Fact]
    public void The_first_registered_service_of_a_type_stays_and_is_found_by_its_interfaces()
    {
        var (first, second) = (new Polyglot(SystemLanguage.German), new Polyglot(SystemLanguage.French));
        Assert.Same(first, ServiceManager.Register(first));
        // Registering a second Polyglot hands back the first one, so the second never enters the
        // registry and its call count stays 0 below.
        Assert.Same(first, ServiceManager.Register(second));
        Assert.Same(first, ServiceManager.GetService<ILanguageConstraint>());
        var events = 0;
        ServiceManager.EventAllRegistered += () => events++;
        ServiceManager.OnRegisteredAll();
        // The repeated call must notify nobody again: event and service are both counted once.
        ServiceManager.OnRegisteredAll();
        Assert.Equal((1, 1, 0), (events, first.AllRegisteredCalls, second.AllRegisteredCalls));

        ServiceManager.UnRegister(first);
        // The rejected second service does not move up when the first one leaves.
        Assert.False(ServiceManager.HasService<ILanguageConstraint>());
        Assert.Throws<InvalidOperationException>(() => ServiceManager.GetService<ILanguageConstraint>());
    }

    /// <summary>
    /// The two services share only English and German. A French device therefore gets English. A
    /// selected French also gives English, even on a German device: an unsupported selection does
    /// not fall back to the device's language.
    /// </summary>
    [Theory]
    [InlineData(SystemLanguage.German, null, SystemLanguage.German)]
    [InlineData(SystemLanguage.French, null, SystemLanguage.English)]
    [InlineData(SystemLanguage.French, SystemLanguage.German, SystemLanguage.German)]
    [InlineData(SystemLanguage.German, SystemLanguage.French, SystemLanguage.English)]
    public async Task The_current_language_is_always_one_that_all_services_support(SystemLanguage device, SystemLanguage? selected, SystemLanguage expected)
    {
        ServiceManager.Register(new Polyglot(SystemLanguage.English, SystemLanguage.German, SystemLanguage.Polish));
        // Registered as the interface, because another registration as Polyglot would be ignored,
        // and Polish would then count as supported.
        ServiceManager.Register<ILanguageConstraint>(new Polyglot(SystemLanguage.English, SystemLanguage.German, SystemLanguage.French));
        var languages = ServiceManager.Register(new LanguageService(device));
        Assert.Throws<InvalidOperationException>(() => languages.CurrentLanguage);
        await languages.Initialize();
        languages.SetSelectedLanguage(selected);
        // The round trip has to keep the selection, since the language is only checked after it.
        var saved = languages.Serialize();
        languages.Deserialize(saved);
        Assert.Equal(expected, languages.CurrentLanguage);
        var asset = new LanguageAsset<string>("yes", [(SystemLanguage.German, "ja")]);
        Assert.Equal(expected == SystemLanguage.German ? "ja" : "yes", asset.GetForCurrentLanguage());
        // Only the first service knows Polish, so this request must change nothing.
        languages.UseLanguage(SystemLanguage.Polish);
        Assert.Equal(expected, languages.CurrentLanguage);
    }

    [Fact]
    public void Disposing_a_subscription_stops_notifications_about_player_data()
    {
        Assert.False(PlayerDataUtility.TryGetData<PlayerLevel>(out _));
        var levels = ServiceManager.Register(new Levels());
        var receivedLevels = new List<int>();
        // With immediateInvoke the handler gets the current level 1 while subscribing, which is
        // why the list starts with 1 before any level is reached.
        Assert.True(PlayerDataUtility.TrySubscribeNotification<PlayerLevel>(level => receivedLevels.Add(level.Value), out var subscription, immediateInvoke: true));
        levels.Reach(2);
        subscription!.Dispose();
        // A second disposal must do no harm.
        subscription.Dispose();
        levels.Reach(3);
        Assert.Equal([1, 2], receivedLevels);
        Assert.Equal(3, PlayerDataUtility.GetRequiredData<PlayerLevel>().Value);
    }

    [Fact]
    public void Swarm_members_follow_neighbours_within_sight_and_their_acceleration_is_limited()
    {
        var swarm = new Swarm();
        var options = new SwarmObjectOptions();
        var members = Enumerable.Range(0, 3).Select(_ => new SwarmObject(swarm, options)).ToList();
        members.ForEach(swarm.Add);
        members[1].Position = new(1, 7, 0);
        members[2].Position = new(5, 0, 0);
        swarm.Update(.1f);
        // Exactly at the limit of their sight: no influence.
        Assert.Equal(Vector3.Zero, members[0].Velocity);
        members[1].Position = new(1, 0, 0);
        members[2].Position = new(0, 0, 0);
        // Member 0 had no velocity so far, so a Z speed after the update can only come from
        // following this neighbour.
        members[1].Velocity = new(0, 0, 1);
        swarm.Update(.1f);
        Assert.All(members, member => Assert.InRange(member.Acceleration.Length(), 0, options.MaxAcceleration + .001f));
        Assert.True(members[0].Velocity.Z > 0);
        Assert.All(members, member => Assert.Equal(0, member.Velocity.Y));
    }

    sealed class Polyglot(params SystemLanguage[] languages) : ILanguageConstraint
    {
        public int AllRegisteredCalls { get; private set; }

        public void OnAllRegistered() => AllRegisteredCalls++;

        public void GetValidLanguages(Action<IEnumerable<SystemLanguage>> onCompletion) => onCompletion(languages);
    }

    sealed class Levels : INotifyPlayerDataProvider<PlayerLevel>
    {
        public event Action<PlayerLevel>? ValueChanged;

        public PlayerLevel Value { get; private set; } = new(1);

        public void Reach(int level)
        {
            // Set before the event, so that a handler that reads Value already sees the new level.
            Value = new(level);
            ValueChanged?.Invoke(Value);
        }
    }
}
