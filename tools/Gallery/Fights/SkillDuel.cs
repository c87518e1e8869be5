/*
 * Stages a small fight for one kind of skill and cuts two square pictures out of it. CreateBattle
 * builds a configuration of three minions in which the user has the wanted skill and hardly
 * anything else can happen. Photograph then steps a stage of its own until the skill starts, takes
 * the first picture, follows the skill to its target or the end of its projectile, and takes the
 * second. The handlers on the caster must be attached before the stage advances, or an early hit
 * is missed.
 */
namespace Gallery;

/// <summary>
/// Draws one kind of skill in use, by a minion between a wounded friend and three enemies. One picture shows the minion when the skill takes
/// effect, the other the target.
/// </summary>
static class SkillDuel
{
    /// <summary>
    /// The size of a picture and the height of its centre above the feet, in pixels at the zoom before a fight.
    /// </summary>
    const int PictureSize = 250, CenterHeight = 80;
    const double FrameTime = 1 / 60d;

    /// <summary>
    /// Returns two images that nothing here disposes, so they belong to the caller.
    /// </summary>
    public static (SKImage Cast, SKImage Hit) Photograph(ActionType kind)
    {
        using var stage = new TestStage { DrawsFrames = false };
        var (battle, caster) = CreateBattle(kind);
        var arena = new BattleNode(battle, Backgrounds.DESERT);
        stage.Show(arena);
        IBattleTarget? target = null;
        Vector3? impact = null;
        // Index 1 holds the special, which carries the wanted kind; the basic attack deals plain
        // damage.
        var special = caster.Actions[1];
        // Keeps the first target of the first matching hit. Later hits and those of another kind
        // leave it unchanged.
        caster.OnHitAction += (used, targets) => target = used == kind ? target ?? targets[0] : target;
        // A projectile takes effect where it ends.
        caster.Projectiles.OnRemoved += missile => impact ??= missile.Position;

        stage.WaitUntil(() => special.IsStarted);
        // Stops at nine tenths of the delay, just before the skill takes effect.
        stage.Wait(special.Delay * .9);
        var cast = TakePicture(arena.World.Find(caster)!.Position);
        // Ends at the first projectile's end, when nothing is under way any more, or after 4
        // counted seconds, which is about 240 steps. The limit stops a skill that goes on and on
        // from holding up the sheet.
        for (var time = 0d; time < 4 && impact is null && IsUnderWay(time); time += FrameTime)
            stage.Step();
        stage.Wait(.14);
        // A skill that hit nobody is shown at its user. A target that is no longer in the world
        // leaves the centre at zero.
        var targetPosition = arena.World.Find(target ?? caster)?.Position ?? Vector2.Zero;
        // The place where a projectile ended wins over the target's position, since the effect
        // appears there.
        return (cast, TakePicture(impact is { } position ? new(position.X, position.Y) : targetPosition));

        // A projectile only exists a moment after the skill has started.
        bool IsUnderWay(double time) =>
            special.IsStarted || caster.Projectiles.Count > 0 || (special is ProjectileActionBehaviour && time < .1);

        SKImage TakePicture(Vector2 center)
        {
            // Frames are drawn just for the screenshot, so the many steps in between cost no
            // painting.
            stage.DrawsFrames = true;
            using var picture = stage.TakeScreenshot();
            stage.DrawsFrames = false;
            var zoom = arena.World.Zoom / WorldCanvas.UnitsPerWorldUnit;
            // Canvas heights grow upwards, so adding moves the centre from the feet to the body.
            // The crop below counts from the top and therefore uses 1080 minus this height.
            var middle = arena.World.WorldToCanvas(center) + new Vector2(0, CenterHeight * zoom);
            // The crop grows with the zoom, and the clamps keep it inside the 1920 by 1080
            // screenshot. With a size of 250 and a middle at x = 100, the left edge would be -25
            // and becomes 0, so the minion is then off centre.
            var size = (int)(PictureSize * zoom);
            return picture.Subset(SKRectI.Create(
                Math.Clamp((int)middle.X - size / 2, 0, 1920 - size), Math.Clamp(1080 - (int)middle.Y - size / 2, 0, 1080 - size), size, size));
        }
    }

    /// <summary>The user looks like a minion that has this skill, if there is one.</summary>
    static (Battle, ISquadMember) CreateBattle(ActionType kind)
    {
        var cast = ShippedConfiguration.Shared.Avatars;
        var candidates = cast.Avatars.Where(minion => minion.EvolutionLevel == 1).ToList();
        // Searches specials first, then the actions of evolutions, then attacks. Just the name is
        // taken from the minion found; its skill values come from CreateSkill.
        var owner = candidates.Find(minion => minion.Special.EffectType == kind)
            ?? candidates.Find(minion => minion.EvolutionSpecials.SelectMany(step => step.Actions).Any(action => action.EffectType == kind))
            ?? candidates.Find(minion => minion.Attack.EffectType == kind)
            ?? candidates.First(minion => minion.Name == "Nibknuckle");
        var config = new AvatarsConfig
        {
            Avatars =
            [
                CreateMinion(1000, owner.Name, CreateSkill(kind, range: 4)), CreateMinion(1001, "Hopsnipe", CreateSkill(ActionType.Damage, .01f)),
                CreateMinion(1002, "Bob", CreateSkill(ActionType.Damage, .01f)),
            ],
            Progressions = cast.Progressions,
            ShardRequirements = cast.ShardRequirements,
            Costs = cast.Costs,
            AbilityCosts = cast.AbilityCosts,
            Specialization = cast.Specialization,
        };
        var minions = new AvatarGenerator(config, new ArtefactGenerator(new ArtefactsConfig()));
        // The kind is the seed, so a skill gets the same random numbers in every run.
        var ground = new Battleground(new RandomGenerator((int)kind));
        var squads = new SquadGenerator(minions, ground);
        // The user stands 2.2, 3.98 and 3.83 from the three enemies, all within its range of 4.
        // Moving anyone further away can leave targets out of reach.
        var own = CreateSquad(true, (1000, -1.2f, 0), (1001, -2.4f, .9f));
        var enemies = CreateSquad(false, (1002, 1, 0), (1002, 2.6f, 1.2f), (1002, 2.4f, -1.3f));
        own.Members[1].ReceiveDamage(DamageResult.Guaranteed(400));
        // Relies on the squad keeping the order of the tuples: member 0 is the user and member 1
        // the wounded friend.
        return (new(ground, own, enemies, 60), own.Members[0]);

        ISquad CreateSquad(bool isPlayer, params (int Id, float X, float Y)[] members)
        {
            var group = new AvatarGroupData();
            // The list fixes the instances, because the group and the squad must refer to the same
            // minions.
            var avatars = members.Select(member => (IAvatar)minions.Generate(member.Id, 0, 0, 0, 0, 0, [])).ToList();
            for (var i = 0; i < avatars.Count; i++)
                group.AddEntry(avatars[i], i);
            var squad = squads.Generate(avatars, group, isPlayer);
            foreach (var (member, (_, x, y)) in squad.Members.Zip(members))
            {
                // Replaces the position that came from the place in the group.
                member.MoveTo(new(x, y, 0));
                member.LookInDirection(isPlayer ? Vector2.UnitX : -Vector2.UnitX);
            }
            return squad;
        }

        // The tiny speed and attack range keep everyone practically where they were put, without
        // basic attacks across the gap.
        static AvatarConfig CreateMinion(int id, string name, ActionConfig special) => new()
        {
            ShardId = id, Name = name, Type = AvatarType.Ranged, Faction = AvatarFaction.Beasts, Rarity = Rarity.Common,
            Health = 1000, Speed = .01f, Attack = CreateSkill(ActionType.Damage, .01f), Special = special,
        };

        // SummonId must name a minion in the small configuration above; 1001 is the friend's.
        static ActionConfig CreateSkill(ActionType kind, float range) => new()
        {
            EffectType = kind, Value = 30, Range = range, Cooldown = 1, Duration = 2, Targets = 3, Area = 2, Delay = .4f, SummonId = 1001,
        };
    }
}
