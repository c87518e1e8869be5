/*
 * Plays lessons of the tutorial with a simulated player and lays out a screenshot of each step in
 * a grid. Create runs Play on a separate thread and waits for it, then wraps each returned image
 * in a Photograph. From then on the photographs own the images and dispose them.
 */
namespace Gallery;

/// <summary>All steps of a lesson on their screens, in the order in which the player sees them.</summary>
/// <param name="first">Number of the lesson.</param>
/// <param name="last">Number of the last one, if several follow each other.</param>
abstract class LessonSheet(int first, int? last = null) : Entry("Tutorial")
{
    const int Columns = 4;

    static readonly SKSizeI picture = new(960, 540);

    public override Node Create()
    {
        // The game needs its own thread.
        SKImage[] pictures = [];
        var play = new Thread(() => pictures = [.. Play(first, last ?? first)]);
        play.Start();
        // Join must come before the pictures are read, because the other thread assigns the
        // captured variable.
        play.Join();
        // Rounds up, so nine pictures need (9 + 3) / 4 = 3 rows.
        var rows = (pictures.Length + Columns - 1) / Columns;
        // Both sides are divided by the same number, which keeps the shape of 16 to 9. Up to four
        // rows give cells of 480 x 270, and five rows give 384 x 216.
        var size = new Vector2(1920f / Math.Max(Columns, rows), 1080f / Math.Max(Columns, rows));
        var sheet = new Sheet();
        foreach (var (index, image) in pictures.Index())
            sheet.Put(index % Columns * size.X, index / Columns * size.Y, new Photograph(image) { Size = size - new Vector2(4) });
        return sheet;
    }

    static List<SKImage> Play(int first, int last)
    {
        var lesson = Lesson.Of(first);
        var pictures = new List<SKImage>();
        using var game = new TutorialGame(lesson.Save(), picture.Width, picture.Height);
        game.StepShown = step =>
        {
            // The game may pass through steps of other lessons on the way, and these get no
            // picture.
            if (step.Index.Step < first || step.Index.Step > last)
                return;
            game.Stage.Wait(2);
            // Frames are drawn only for the screenshot, so the rest of the lesson plays without
            // drawing.
            game.Stage.DrawsFrames = true;
            pictures.Add(game.Stage.TakeScreenshot());
            game.Stage.DrawsFrames = false;
        };
        lesson.Begin?.Invoke(game);
        // The handler above must be set before this, because the pictures are taken while the
        // player plays.
        game.Player.PlayUntil(() => game.Features.Tutorial.IsStepComplete(new(last, 0)));
        return pictures;
    }

    sealed class Photograph(SKImage image) : Node
    {
        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawImage(image, SKRect.Create(Size.X, Size.Y), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));

        protected override void OnDestroyed() => image.Dispose();
    }
}

sealed class LessonFirstFight() : LessonSheet(0);

sealed class LessonTonkaComesAlong() : LessonSheet(1, 2);

sealed class LessonGerkin() : LessonSheet(6, 9);

sealed class LessonShop() : LessonSheet(4);

sealed class LessonArtefacts() : LessonSheet(5);

sealed class LessonSpecials() : LessonSheet(10);

sealed class LessonTraps() : LessonSheet(12);

sealed class LessonWheel() : LessonSheet(13);

sealed class LessonReplicator() : LessonSheet(14);

sealed class LessonTavern() : LessonSheet(15);

sealed class LessonReset() : LessonSheet(16);
