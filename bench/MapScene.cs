using Gallery;

namespace Brindlefog.Bench;

/// <summary>The map at rest with everything unlocked. Minions work everywhere or are on missions, and all boosts are active.</summary>
sealed class MapScene : IDisposable
{
    static readonly InputEvent[] nothing = [];

    readonly SampleShell shell;

    public MapScene()
    {
        Sample.Speak("en");
        FigureLibrary.Shared.WaitsForPictures = true;
        shell = new(isWhole: true);
        var workers = new Queue<IAvatar>(shell.Features.Avatars.AllAvatars);
        foreach (var room in shell.Features.Dungeon.Buildings)
        {
            room.BuySlot(room.Slots[0]);
            room.Slots[0].Upgrade(100);
            room.Slots[0].UpdateSlotAvatar(workers.Dequeue());
            room.Collect();
        }
        var replicator = shell.Features.Replicator;
        for (var i = 0; i < replicator.Slots.Count; i++)
        {
            var chamber = replicator.Slots[i];
            replicator.BuySlot(chamber);
            shell.Features.Avatars.GainSpecificShard(30 + i, 10);
            chamber.UpdateSlotAvatar(shell.Features.Avatars.AllAvatars[^1]);
            chamber.Start();
        }
        foreach (var mission in shell.Features.Tavern.Missions)
        {
            foreach (var chair in mission.Slots)
            {
                if (shell.Features.Avatars.AllAvatars.FirstOrDefault(minion => minion.IsAvailable && !mission.Party.Contains(minion) && chair.Accepts(minion)) is { } guest)
                    chair.AddAvatar(guest);
            }
            mission.Start();
        }
        shell.Features.Ads.ExtendAllBoniALittleBit();
        Stage.Show(shell.Show(shell.Home()));
        Stage.Wait(2);
    }

    public TestStage Stage { get; } = new();

    /// <summary>Goes from the map to another screen.</summary>
    public void Enter(Func<SampleShell, ViewModel> screen)
    {
        shell.Views.NavigateTo(screen(shell));
        Stage.Wait(2);
    }

    public void Run()
    {
        shell.Features.Update(1 / 60d);
        Stage.Stage.RunFrame(nothing, 1 / 60d);
    }

    public void Dispose() => Stage.Dispose();
}
