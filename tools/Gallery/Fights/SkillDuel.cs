namespace Gallery;

/// <summary>
/// Shows one kind of skill in use: a minion uses it between a wounded friend and three enemies. One picture shows the moment when it
/// works, the other where it has arrived.
/// </summary>
static class SkillDuel
{
    /// <summary>
    /// Size of a picture in units of the field, and the height of its centre above the feet, at the zoom before a fight.
    /// </summary>
    const int Side = 250, Above = 80;
    const double FrameTime = 1 / 60d;

    public static (SKImage Cast, SKImage Hit) Photograph(ActionType kind)
    {
        using var stage = new TestStage { DrawsFrames = false };
        var (battle, caster) = Begin(kind);
        var arena = new BattleNode(battle, Backgrounds.DESERT);
        stage.Show(arena);
        IBattleTarget? target = null;
        Vector3? place = null;
        var special = caster.Actions[1];
        caster.OnHitAction += (used, targets) => target = used == kind ? target ?? targets[0] : target;
        // A projectile takes effect where it ends.
        caster.Projectiles.OnRemoved += missile => place ??= missile.Position;

        stage.WaitUntil(() => special.IsStarted);
        stage.Wait(special.Delay * .9);
        var cast = Take(arena.World.Find(caster)!.Position);
        for (var time = 0d; time < 4 && place is null && (special.IsStarted || caster.Projectiles.Count > 0 || (special is ProjectileActionBehaviour && time < .1)); time += FrameTime)
            stage.Step();
        stage.Wait(.14);
        var seen = arena.World.Find(target ?? caster)?.Position ?? Vector2.Zero;
        return (cast, Take(place is { } end ? new(end.X, end.Y) : seen));

        SKImage Take(Vector2 at)
        {
            stage.DrawsFrames = true;
            using var picture = stage.TakeScreenshot();
            stage.DrawsFrames = false;
            var nearer = arena.World.Zoom / WorldCanvas.UnitsPerWorldUnit;
            var middle = arena.World.WorldToCanvas(at) + new Vector2(0, Above * nearer);
            var side = (int)(Side * nearer);
            return picture.Subset(SKRectI.Create(
                Math.Clamp((int)middle.X - side / 2, 0, 1920 - side), Math.Clamp(1080 - (int)middle.Y - side / 2, 0, 1080 - side), side, side));
        }
    }

    /// <summary>Uses a minion that has this skill, or lends it to another.</summary>
    static (Battle, ISquadMember) Begin(ActionType kind)
    {
        var cast = ShippedConfiguration.Shared.Avatars;
        var expert = cast.Avatars.FirstOrDefault(minion => minion.Special.EffectType == kind && minion.EvolutionLevel == 1)
            ?? cast.Avatars.FirstOrDefault(minion => minion.EvolutionLevel == 1 && minion.EvolutionSpecials.SelectMany(step => step.Actions).Any(action => action.EffectType == kind))
            ?? cast.Avatars.FirstOrDefault(minion => minion.Attack.EffectType == kind && minion.EvolutionLevel == 1)
            ?? cast.Avatars.First(minion => minion.Name == "Nibknuckle" && minion.EvolutionLevel == 1);
        var config = new AvatarsConfig
        {
            Avatars =
            [
                Somebody(1000, expert.Name, Skill(kind, range: 4)), Somebody(1001, "Hopsnipe", Skill(ActionType.Damage, .01f)),
                Somebody(1002, "Bob", Skill(ActionType.Damage, .01f)),
            ],
            Progressions = cast.Progressions,
            ShardRequirements = cast.ShardRequirements,
            Costs = cast.Costs,
            AbilityCosts = cast.AbilityCosts,
            Specialization = cast.Specialization,
        };
        var minions = new AvatarGenerator(config, new ArtefactGenerator(new ArtefactsConfig()));
        var ground = new Battleground(new RandomGenerator((int)kind));
        var squads = new SquadGenerator(minions, ground);
        var own = Squad(true, (1000, -1.2f, 0), (1001, -2.4f, .9f));
        var enemies = Squad(false, (1002, 1, 0), (1002, 2.6f, 1.2f), (1002, 2.4f, -1.3f));
        own.Members[1].ReceiveDamage(DamageResult.Guaranteed(400));
        return (new(ground, own, enemies, 60), own.Members[0]);

        ISquad Squad(bool isPlayer, params (int Id, float X, float Y)[] places)
        {
            var group = new AvatarGroupData();
            var avatars = places.Select(place => (IAvatar)minions.Generate(place.Id, 0, 0, 0, 0, 0, [])).ToList();
            for (var i = 0; i < avatars.Count; i++)
                group.AddEntry(avatars[i], i);
            var squad = squads.Generate(avatars, group, isPlayer);
            foreach (var (member, (_, x, y)) in squad.Members.Zip(places))
            {
                member.MoveTo(new(x, y, 0));
                member.LookInDirection(isPlayer ? Vector2.UnitX : -Vector2.UnitX);
            }
            return squad;
        }

        static AvatarConfig Somebody(int id, string name, ActionConfig special) => new()
        {
            ShardId = id, Name = name, Type = AvatarType.Ranged, Faction = AvatarFaction.Beasts, Rarity = Rarity.Common,
            Health = 1000, Speed = .01f, Attack = Skill(ActionType.Damage, .01f), Special = special,
        };

        static ActionConfig Skill(ActionType kind, float range) => new()
        {
            EffectType = kind, Value = 30, Range = range, Cooldown = 1, Duration = 2, Targets = 3, Area = 2, Delay = .4f, SummonId = 1001,
        };
    }
}
