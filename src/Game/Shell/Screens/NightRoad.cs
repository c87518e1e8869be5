using SkiaSharp;

namespace Brindlefog;

/// <summary>The way home through the fog, and the band on it: behind the loading screen and the home screen.</summary>
public sealed class NightRoad : Node
{
    /// <summary>Reads the pictures ahead, while the main loop has other work.</summary>
    public static Task Prepare() => Pictures.Prepare(["loading/band#goblin", "loading/band#goblin_eyes", "loading/landscape", "title"]);

    public NightRoad()
    {
        this.Fill();
        Children =
        [
            new Landscape(),
            new Wanderer("ghost", new(-360, 200), 1.7f),
            new Wanderer("imp", new(-200, 184), 1.7f),
            new Wanderer("goblin", new(-34, 190), 1.8f),
            new Wanderer("drop", new(176, 182), 1.6f),
            new Wanderer("cat", new(334, 196), 1.7f),
        ];
    }

    /// <summary>Stands on the canvas, in its middle, and goes on to both sides however wide the window is.</summary>
    sealed class Landscape : WholeWindow
    {
        static readonly SKColor sky = new(0xff191129);
        static readonly SKColor bank = new(0xff1d1430);

        readonly Picture picture = Pictures.Get("loading/landscape");

        public Landscape() => BlocksPointer = true;

        protected override void OnDraw(DrawContext context)
        {
            var canvas = context.Canvas;
            var (width, height) = (picture.Size.X, picture.Size.Y);
            var ground = Size.Y + Stage!.WindowArea.Min.Y;
            var middle = Size.X / 2;
            canvas.DrawRect(SKRect.Create(Size.X, ground - height / 2), Paints.Fill(sky.Faded(context.Alpha)));
            canvas.DrawRect(SKRect.Create(0, ground - 10, Size.X, Size.Y - ground + 10), Paints.Fill(bank.Faded(context.Alpha)));
            Paint(middle - width / 2);
            if (Size.X <= width)
                return;

            // Its own mirror image fits on at both ends.
            canvas.Save();
            canvas.Scale(-1, 1, middle, 0);
            Paint(middle - width * 1.5f + 1);
            Paint(middle + width / 2 - 1);
            canvas.Restore();

            void Paint(float left) => picture.Paint(canvas, SKRect.Create(left, ground - height, width, height), context.Alpha);
        }
    }
}
