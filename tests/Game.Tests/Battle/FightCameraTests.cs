/*
 * Plays random fights on a TestStage and checks what the camera of a BattleWorld shows. In each
 * frame the battle is updated first and the stage second, so that the camera and the units have
 * reacted to the new state before positions are checked. World positions are converted with
 * WorldToCanvas and compared with the size of the stage. The seeds make the choice of fights
 * repeatable, and the stage draws no frames because only positions matter.
 */
using Brindlefog.Balance;

namespace Brindlefog.Tests;

public class FightCameraTests
{
    /// <summary>Distance from the upper edge to the lower end of the squads' health bars.</summary>
    const float BarsHeight = 86;

    readonly RandomFights fights = new(ShippedConfiguration.Shared.Avatars, withStrangers: false);

    [Theory]
    [InlineData(1280, 720, 3, 1)]
    [InlineData(1280, 720, 9, 1)]
    [InlineData(1280, 720, 9, 2)]
    [InlineData(1024, 768, 9, 1)]
    [InlineData(2560, 1080, 9, 2)]
    public void The_camera_shows_all_living_units_in_at_least_99_percent_of_the_frames(int width, int height, int size, float speed)
    {
        var (frames, framesWithHiddenUnits) = (0, 0);
        for (var seed = 0; seed < 6; seed++)
        {
            using var stage = new TestStage(width, height) { DrawsFrames = false };
            var world = stage.Show(new BattleWorld(Backgrounds.CAVE));
            var battle = fights.Begin(seed, size);
            battle.Speed = speed;
            world.Show(battle);
            // The frames of all six fights are counted together, so one difficult fight may use up
            // the allowance of the others.
            for (; !battle.IsOver; frames++)
            {
                battle.Update((float)TestStage.FrameTime);
                stage.Step();
                if (world.Units.Any(unit => !unit.Source.IsDead && !IsInView(unit)))
                    framesWithHiddenUnits++;
            }

            bool IsInView(MonoAvatar unit)
            {
                var feet = world.WorldToCanvas(unit.Position);
                // Top is a height in world units, so it is scaled by the zoom. Y grows upwards:
                // the head has to stay below the health bars and the feet above the lower edge.
                var head = feet.Y + unit.Top * world.Zoom / WorldCanvas.UnitsPerWorldUnit;
                return feet.X > 0 && feet.X < stage.Root.Size.X && feet.Y > 0 && head < Engine.Stage.Height - BarsHeight;
            }
        }
        // The integer division rounds down: with 5,950 frames, 59 may have hidden units.
        Assert.InRange(framesWithHiddenUnits, 0, frames / 100);
    }

    /// <summary>In these fights the last hit throws its victim towards the edge.</summary>
    [Theory]
    [InlineData(37, 3)]
    [InlineData(13, 5)]
    public void The_unit_that_dies_last_stays_in_view_until_the_result_is_shown(int seed, int size)
    {
        using var stage = new TestStage { DrawsFrames = false };
        var world = stage.Show(new BattleWorld(Backgrounds.CAVE));
        var battle = fights.Begin(seed, size);
        world.Show(battle);
        var livingUnits = world.Units.ToArray();
        MonoAvatar? lastVictim = null;
        while (!battle.IsOver)
        {
            Step();
            // The list still holds the units that lived before this step, so a dead one among them
            // has just died. Without a new death the previous victim is kept.
            lastVictim = livingUnits.FirstOrDefault(unit => unit.Source.IsDead) ?? lastVictim;
            livingUnits = [.. world.Units.Where(unit => !unit.Source.IsDead)];
        }
        for (var time = 0d; time < 1.2; time += TestStage.FrameTime)
        {
            // The battle is updated even though it is over, because the victim is still being
            // thrown.
            Step();
            var feet = world.WorldToCanvas(lastVictim!.Position);
            Assert.True(new Rect(Vector2.Zero, stage.Root.Size).Contains(feet), $"{feet} after {time:0.0} s");
        }

        void Step()
        {
            battle.Update((float)TestStage.FrameTime);
            stage.Step();
        }
    }

    [Fact]
    public void The_camera_zooms_in_during_a_fight_and_resets_at_once_for_the_next_one()
    {
        using var stage = new TestStage { DrawsFrames = false };
        var world = stage.Show(new BattleWorld(Backgrounds.CAVE));
        var (position, zoom) = (world.WorldToCanvas(new(3, 1)), world.Zoom);
        var battle = fights.Begin(3, squadSize: 1);
        // In a paused fight the units stay where they are, so the zoom can only come from the
        // camera's own movement.
        battle.Pause();
        world.Show(battle);
        stage.WaitUntil(() => world.Zoom > 1.1f * zoom);

        var next = fights.Begin(4, squadSize: 9);
        next.Reset();
        world.Show(next);
        for (var i = 0; i < 3; i++)
        {
            // Exact equality at 0, 0.3 and 0.6 s: the camera must neither glide back to its
            // initial view nor leave it shortly afterwards.
            Assert.Equal((position, zoom), (world.WorldToCanvas(new(3, 1)), world.Zoom));
            stage.Wait(.3);
        }
    }
}
