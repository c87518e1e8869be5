namespace Brindlefog;

/// <summary>
/// A stool with a worker for each level that the player is going to buy. Each one stands on the helmet of the one below.
/// </summary>
sealed class HelmetStack : Node
{
    const int MaxHelmets = 4;

    /// <summary>The height of a worker, and the scale of each one compared to the one below.</summary>
    const float WorkerHeight = 104, ScaleFactor = .84f;

    const float StoolHeight = 78, DropHeight = 60;

    readonly Worker[] workers = new Worker[MaxHelmets];

    public HelmetStack()
    {
        Size = new(260, 440);
        Add(new Image("mine/helmets#stool") { PinnedTo = Anchors.Bottom });
        var (ground, scale) = (StoolHeight, 1f);
        for (var i = 0; i < MaxHelmets; i++)
        {
            Add(workers[i] = new Worker(ground) { Scale = new(scale), Rotation = i == 0 ? 0 : i % 2 == 0 ? -3 : 4, Active = i == 0 });
            ground += WorkerHeight * scale;
            scale *= ScaleFactor;
        }
    }

    /// <summary>The stack shows at most four.</summary>
    public int Levels
    {
        set
        {
            for (var i = 0; i < MaxHelmets; i++)
                workers[i].Active = i < value;
        }
    }

    /// <summary>Falls onto the others when it appears.</summary>
    sealed class Worker : Node
    {
        static readonly Sprite sprite = Sprite.Get("mine/helmets#worker");

        readonly float ground;

        public Worker(float ground)
        {
            this.ground = ground;
            (PinnedTo, Size) = (Anchors.Bottom, Vector2.Zero);
        }

        protected override void OnActivated()
        {
            Position = new(0, ground + DropHeight);
            this.MoveYTo(ground, .3, Ease.OutBounce);
        }

        protected override void OnDraw(DrawContext context) => sprite.Draw(context.Canvas, context.Alpha);
    }
}
