namespace Brindlefog;

/// <summary>The small door of a new guild. The eye of the boss behind it follows the pointer.</summary>
sealed class SmallDoor : Node
{
    readonly Eye eye = new();

    public SmallDoor()
    {
        Size = new(620, 760);
        Children = [new Image("guild/smalldoor").At(0, 0), eye.At(296, 380)];
    }

    /// <summary>The moving parts, drawn around the centre of the eyeball.</summary>
    sealed class Eye : Node
    {
        /// <summary>The largest movement of the iris, and the distance of the pointer at which it is reached.</summary>
        const float Reach = 20, FullReachDistance = 400;

        /// <summary>Seconds.</summary>
        const float BlinkEvery = 4.7f, BlinkTime = .18f;

        static readonly SKColor iris = new(0xff7a3d1e), lid = new(0xffe09a3c);

        Vector2 gaze;

        public Eye()
        {
            Size = Vector2.Zero;
        }

        protected override void OnUpdate()
        {
            var direction = CanvasToLocal(Stage!.Pointer.Position) / FullReachDistance;
            var target = Reach * (direction.Length() > 1 ? Vector2.Normalize(direction) : direction);
            gaze = Vector2.Lerp(gaze, target, MathF.Min(1, 8 * Stage.Loop.DeltaTime));
            Invalidate();
        }

        protected override void OnDraw(DrawContext context)
        {
            var canvas = context.Canvas;
            if (context.Time % BlinkEvery < BlinkTime)
            {
                canvas.DrawOval(0, 0, 108, 114, Paints.Fill(lid.MultiplyAlpha(context.Alpha)));
                canvas.DrawLine(-104, 10, 104, 10, Paints.Stroke(Palette.Ink.MultiplyAlpha(context.Alpha), 9));
                return;
            }
            var (x, y) = (gaze.X + 8, 4 - gaze.Y);
            canvas.DrawOval(x, y, 62, 72, Paints.Fill(iris.MultiplyAlpha(context.Alpha)));
            canvas.DrawOval(x + 8, y + 4, 34, 46, Paints.Fill(Palette.Ink.MultiplyAlpha(context.Alpha)));
            canvas.DrawOval(x - 16, y - 26, 17, 20, Paints.Fill(Palette.Text.MultiplyAlpha(context.Alpha)));
        }
    }
}
