/*
 * Builds a busy sample game for the benchmarks of the map and of the screens behind it. The
 * constructor puts minions to work in the dungeon, the replicator and the tavern, then shows the
 * map and waits until it has settled. After that, callers may switch screens with Enter and
 * advance the game with RunFrame.
 */
using Gallery;

namespace Brindlefog.Bench;

/// <summary>The map at rest, with everything unlocked, minions at work in all buildings, and all boosts active.</summary>
sealed class MapScene : IDisposable
{
    /// <summary>
    /// Shared by all frames, so that an empty input costs no allocation.
    /// </summary>
    static readonly InputEvent[] noInput = [];

    readonly SampleShell shell;

    public MapScene()
    {
        Sample.LoadTexts("en");
        FigureLibrary.Shared.WaitsForPictures = true;
        shell = new(isWhole: true);
        // The queue hands each minion to one building at most. Dequeue throws if there are more
        // buildings than minions.
        var workers = new Queue<IAvatar>(shell.Features.Avatars.AllAvatars);
        foreach (var room in shell.Features.Dungeon.Buildings)
        {
            room.BuySlot(room.Slots[0]);
            room.Slots[0].Upgrade(100);
            room.Slots[0].UpdateSlotAvatar(workers.Dequeue());
            room.Collect();
        }
        var replicator = shell.Features.Replicator;
        foreach (var (index, slot) in replicator.Slots.Index())
        {
            replicator.BuySlot(slot);
            // Slot 0 gets shards with id 30, slot 1 with id 31 and so on; the last minion of the
            // list then goes to work.
            shell.Features.Avatars.GainSpecificShard(30 + index, 10);
            slot.UpdateSlotAvatar(shell.Features.Avatars.AllAvatars[^1]);
            slot.Start();
        }
        foreach (var mission in shell.Features.Tavern.Missions)
        {
            foreach (var slot in mission.Slots)
            {
                var minion = shell.Features.Avatars.AllAvatars
                    .FirstOrDefault(minion => minion.IsAvailable && !mission.Party.Contains(minion) && slot.Accepts(minion));
                // A slot that no free minion fits stays empty, and the mission is started all the
                // same.
                if (minion is not null)
                    slot.AddAvatar(minion);
            }
            mission.Start();
        }
        shell.Features.Ads.ExtendAllBoniALittleBit();
        Stage.Show(shell.Show(shell.Home()));
        Stage.Wait(2);
    }

    /// <summary>
    /// The initializer runs before the constructor's body, which already needs the stage.
    /// </summary>
    public TestStage Stage { get; } = new();

    /// <summary>Goes from the map to another screen.</summary>
    public void Enter(Func<SampleShell, ViewModel> screen)
    {
        shell.Views.NavigateTo(screen(shell));
        Stage.Wait(2);
    }

    public void RunFrame()
    {
        shell.Features.Update(1 / 60d);
        Stage.Stage.RunFrame(noInput, 1 / 60d);
    }

    public void Dispose() => Stage.Dispose();
}
