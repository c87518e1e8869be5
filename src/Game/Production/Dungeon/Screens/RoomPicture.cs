namespace Brindlefog;

/// <summary>The picture of a room: the rock, the storage, and the minions at work.</summary>
public sealed class RoomPicture : Node
{
    /// <summary>The size of the drawing. It begins at minus <see cref="Left"/> and minus <see cref="Top"/>.</summary>
    public static readonly Vector2 DesignSize = new(584, 380);

    const float Left = 12, Top = 10;
    const float FloorY = 312, WorkerHeight = 190;

    static readonly string[] fillNames = ["empty", "low", "half", "full"];

    /// <summary>The x and the scale of each worker. The third stands behind the others.</summary>
    static readonly (float X, float Size)[] workerPlaces = [(284, 1), (172, 1), (228, .88f)];

    /// <summary>The background pictures of all rooms.</summary>
    public static IEnumerable<string> Walls => Enum.GetValues<Building.ProductType>().Select(kind => GetPictureName(kind, "back"));

    readonly Image back = new() { IgnoresPointer = true };
    readonly Image storage = new() { IgnoresPointer = true };
    readonly Image front = new() { IgnoresPointer = true };
    readonly Node workers = new() { PinnedTo = Anchors.Fill, IgnoresPointer = true };

    readonly RoomAnimations animations = new RoomAnimations().At(Left, Top);
    double timeSinceAttack;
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

    /// <summary>How full the storage is, from 0 to 3. At 3 the minions stop working.</summary>
    public int FillLevel
    {
        get;
        set
        {
            var isNew = field != value;
            field = value;
            storage.Active = Product is not null;
            if (!storage.Active)
                return;
            SetPicture(storage, "store_" + fillNames[value]);
            if (isNew && IsActiveInTree)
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
                var (x, size) = workerPlaces[i];
                var (width, height) = (WorkerHeight * size * 1.25f, WorkerHeight * size);
                var worker = new FigureNode(value[i]) { Size = new(width, height), IgnoresPointer = true }.At(Left + x - width / 2, Top + FloorY - height);
                worker.Figure.Mirrored = true;
                workers.Add(worker);
            }
        }
    } = [];

    public void BurstOpen() => Add(new BurstingDoor().At(Left, Top));

    protected override void OnUpdate()
    {
        timeSinceAttack += Stage!.Loop.DeltaTime;
        if (timeSinceAttack < 1.3 || FillLevel == 3 || workers.Children.Count == 0)
            return;
        timeSinceAttack = 0;
        var worker = (FigureNode)workers.Children[nextWorker++ % workers.Children.Count];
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
