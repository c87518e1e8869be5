namespace Brindlefog;

/// <summary>The picture of a room: the rock, the storage, and the minions at work.</summary>
public sealed class RoomPicture : Node
{
    public static readonly Vector2 DesignSize = new(584, 380);

    /// <summary>The distance from the upper edge to the floor on which the minions stand.</summary>
    public const float FloorY = 322;

    /// <summary>The origin of all drawings of rooms, from the upper left corner.</summary>
    const float Left = 12, Top = 10;

    const float WorkerHeight = 190;

    /// <summary>Seconds from one stroke to the next, by any of the minions.</summary>
    const double StrokeInterval = 1.3;

    static readonly string[] fillNames = ["empty", "low", "half", "full"];

    /// <summary>The third worker stands behind the others.</summary>
    static readonly (float X, float Scale)[] workerPlaces = [(284, 1), (172, 1), (228, .88f)];

    /// <summary>The names of the background pictures of all unlocked rooms, one for each product.</summary>
    public static IEnumerable<string> Backgrounds => Enum.GetValues<Building.ProductType>().Select(kind => GetPictureName(kind, "back"));

    readonly Image back = new() { IgnoresPointer = true };
    readonly Image storage = new() { IgnoresPointer = true };
    readonly Image front = new() { IgnoresPointer = true };
    readonly Node workers = new() { PinnedTo = Anchors.Fill, IgnoresPointer = true };

    readonly RoomAnimations animations = new RoomAnimations().At(Left, Top);
    double timeSinceStroke;
    int nextWorker;

    public RoomPicture()
    {
        Size = DesignSize;
        Children = [back, animations, storage, workers, front];
    }

    /// <summary>Null for a locked room.</summary>
    public Building.ProductType? Product
    {
        get;
        set
        {
            field = value;
            SetPicture(back, "back");
            SetPicture(front, "front");
            animations.Product = value;
            // Shows the storage of the new product.
            FillLevel = FillLevel;
        }
    }

    /// <summary>How full the storage is, from 0 to 3. When it is full the minions stop working.</summary>
    public int FillLevel
    {
        get;
        set
        {
            var hasChanged = field != value;
            field = value;
            storage.Active = Product is not null;
            if (!storage.Active)
                return;
            SetPicture(storage, "store_" + fillNames[value]);
            if (hasChanged && IsActiveInTree)
                storage.PunchScale(.08f, .15);
        }
    }

    public IReadOnlyList<FigureLook> Workers
    {
        get;
        set
        {
            if (field.SequenceEqual(value))
                return;
            field = value;
            workers.DestroyChildren();
            for (var i = Math.Min(value.Count, workerPlaces.Length) - 1; i >= 0; i--)
            {
                var (x, scale) = workerPlaces[i];
                var (width, height) = (WorkerHeight * scale * 1.25f, WorkerHeight * scale);
                var worker = new FigureNode(value[i]) { Size = new(width, height), IgnoresPointer = true }.At(Left + x - width / 2, FloorY - height);
                worker.Figure.Mirrored = true;
                workers.Add(worker);
            }
        }
    } = [];

    public void BurstOpen() => Add(new BurstingDoor().At(Left, Top));

    protected override void OnUpdate()
    {
        timeSinceStroke += Stage!.Loop.DeltaTime;
        if (timeSinceStroke < StrokeInterval || FillLevel == BuildingCollectView.VM.MaxFillLevel || workers.Children.Count == 0)
            return;
        timeSinceStroke = 0;
        var worker = (FigureNode)workers.Children[nextWorker++ % workers.Children.Count];
        // Minions dig with the movement of their attack.
        worker.Figure.Play("attack", loops: false);
        worker.Figure.Queue("idle");
    }

    static string GetPictureName(Building.ProductType? productType, string part) => $"mine/room-{(productType is { } kind ? Icon.NameOf(kind) : "locked")}#{part}";

    void SetPicture(Image image, string part)
    {
        var picture = Pictures.Get(GetPictureName(Product, part));
        image.Picture = picture;
        image.At(Left + picture.Bounds.Left, Top + picture.Bounds.Top);
    }
}
