/*
 * Draws the gate as a stack of pictures with an animated figure between them, and changes it
 * through Show. Show builds the figure when it is first called or the name changes, then sets
 * tint, eyes, animation and decorations together from the state. It can be called repeatedly,
 * since an unchanged name and state end it early. OnUpdate separately keeps the decorations
 * moving.
 */
namespace Brindlefog;

/// <summary>The big door with the boss in it: asleep, awake or beaten. He may extend beyond the node.</summary>
sealed class BossGate : Node
{
    /// <summary>Distance of the boss's feet from the upper edge.</summary>
    public const float FeetTop = 773;

    static readonly SKColor asleepTint = new(0xff9a8cc8);

    /// <summary>
    /// Has no size, so its position is a single point to which each new figure is attached.
    /// </summary>
    readonly Node boss = new() { Size = Vector2.Zero };
    readonly Image dreams = new("guild/zzz") { Size = new(230, 230) };
    readonly Image stars = new("guild/dizzy");
    readonly Image flag = new("guild/whiteflag");
    FigureNode? figure;
    string? shownName;
    MyGuildBossUI.BossState state;

    public BossGate()
    {
        Size = new(980, 940);
        Children = [new Image("guild/gate").At(0, 0), flag.At(700, 470), boss.At(490, FeetTop), dreams.At(600, 40), stars.At(280, 30)];
    }

    public void Show(string name, MyGuildBossUI.BossState newState)
    {
        // A new figure has none of the settings below, so it must pass through them even when the
        // state is the same as before.
        if (shownName != name || figure is null)
        {
            figure?.Destroy();
            boss.Add(figure = new FigureNode(Figures.Find(name)) { Scale = new(.83f) });
            shownName = name;
        }
        else if (state == newState)
        {
            return;
        }
        // Compared before state is overwritten, otherwise the change from Waiting to Active could
        // not be seen.
        var wakesUp = state == MyGuildBossUI.BossState.Waiting && newState == MyGuildBossUI.BossState.Active;
        state = newState;
        var body = figure.Figure;
        body.Tint = newState == MyGuildBossUI.BossState.Waiting ? asleepTint : SKColors.White;
        // Restores the eyes, which the other states replace.
        body.ChangeLook(Figures.Find(name));
        dreams.Active = newState == MyGuildBossUI.BossState.Waiting;
        stars.Active = flag.Active = newState == MyGuildBossUI.BossState.Beaten;
        if (newState == MyGuildBossUI.BossState.Waiting)
        {
            body.SetPart("eyes", "boss_eyes_shut");
            body.Play("sleep", loops: true);
        }
        else if (newState == MyGuildBossUI.BossState.Beaten)
        {
            body.SetPart("eyes", "boss_eyes_dizzy");
            body.Play("stunned", loops: true);
        }
        else
        {
            if (wakesUp)
                body.Play("cast");
            // Queued rather than played, so that a boss who has just woken finishes "cast" first.
            body.Queue("idle", loops: true);
        }
    }

    protected override void OnUpdate()
    {
        // All movements repeat after 2 or 3 seconds, so none jumps after 6.
        var time = (float)(Stage!.Loop.Time % 6);
        // Y swings between -54 and -26, while the stars' width varies from .88 to 1.12.
        dreams.Position = dreams.Position with { Y = -40 + 14 * MathF.Sin(time * MathF.Tau / 3) };
        stars.Scale = new(MathF.Cos(time * MathF.Tau / 2) * .12f + 1, 1);
        stars.Rotation = 4 * MathF.Sin(time * MathF.Tau / 3);
    }
}
