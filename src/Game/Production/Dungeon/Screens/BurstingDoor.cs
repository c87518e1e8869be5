namespace Brindlefog;

/// <summary>The closed door of a room. It shakes and then bursts into boards.</summary>
sealed class BurstingDoor : Node
{
    /// <summary>Seconds, and units per second squared.</summary>
    const float ShakeTime = .9f, FlyTime = .9f, Gravity = 1500;

    /// <summary>The middles of the boards in the picture: four columns from the left, in two rows.</summary>
    const float FirstColumnX = 223, ColumnWidth = 38, UpperRowY = 165, LowerRowY = 270;

    static readonly SKColor wood = new(0xff8a4f38), dark = new(0xff5f3229);

    readonly Image door = new("mine/room-locked") { IgnoresPointer = true };

    /// <summary>Random, so that several doors burst one after the other.</summary>
    readonly float delay = .3f + .5f * Random.Shared.NextSingle();

    float age;

    public BurstingDoor()
    {
        IgnoresPointer = true;
        Children = [door.At(door.Picture!.Bounds.Left, door.Picture.Bounds.Top)];
    }

    protected override void OnUpdate()
    {
        age += Stage!.Loop.DeltaTime;
        Invalidate();
        if (age > delay + ShakeTime + FlyTime)
            Destroy();
        else if (age > delay + ShakeTime)
            Burst();
        else if (age > delay)
            door.Rotation = 1.3f * MathF.Sin(age * 50) * (age - delay) / ShakeTime;
    }

    protected override void OnDraw(DrawContext context)
    {
        var time = age - delay - ShakeTime;
        if (time <= 0)
            return;
        var canvas = context.Canvas;
        var alpha = context.Alpha * MathF.Min(1, 3 * (1 - time / FlyTime));
        for (var i = 0; i < 8; i++)
        {
            var (column, isUpper) = (i % 4, i < 4);
            var x = FirstColumnX + ColumnWidth * column + (column - 1.5f) * 260 * time;
            var y = (isUpper ? UpperRowY : LowerRowY) - (isUpper ? 620 : 420) * time + Gravity * time * time / 2;
            canvas.Save();
            canvas.Translate(x, y);
            canvas.RotateDegrees((column - 1.5f) * 300 * time + (isUpper ? 90 : -60) * time);
            canvas.DrawOutlinedBox(-17, -50, 34, 100, 5, (column == 3 ? dark : wood).MultiplyAlpha(alpha));
            canvas.Restore();
        }
    }

    void Burst()
    {
        if (!door.Active)
            return;
        door.Active = false;
        Add(new ParticleNode("walk_dust") { Scale = new(2) }.At(280, 322));
    }
}
