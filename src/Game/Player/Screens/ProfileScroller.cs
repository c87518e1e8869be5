namespace Brindlefog;

/// <summary>An easel with three wheels: pictures, first names and second names. The entries in the middle are the chosen ones.</summary>
public sealed class ProfileScroller : Node
{
    const float PictureSize = 316;

    /// <summary>The same for all three wheels. The bands are in the middle of them.</summary>
    const float WheelTop = 66, WheelHeight = 540, BandHeight = 116;

    /// <summary>Width of the golden pointer, which covers a part of the right wheel.</summary>
    const float PointerWidth = 20;

    /// <summary>Largest width of a name on its wheel.</summary>
    const float FirstNameWidth = 270, SecondNameWidth = 216;

    static readonly SKColor selectionColor = new(0xffffd457);

    readonly WheelPicker picturePicker = new(step: 262), firstNamePicker = new(step: 106), secondNamePicker = new(step: 106);
    readonly Band firstNameBand = new(), secondNameBand = new();
    readonly Image back = new(), front = new() { IgnoresPointer = true };
    IReadOnlyList<int> pictureIds = [];
    IReadOnlyList<string> firstNames = [], secondNames = [];
    int frame;

    public ProfileScroller()
    {
        Children = [back, firstNameBand, secondNameBand, picturePicker, firstNamePicker, secondNamePicker, front];
        Arrange();
        picturePicker.Changed = firstNamePicker.Changed = secondNamePicker.Changed = () => Changed?.Invoke();
    }

    /// <summary>Uses a narrower easel of the same height.</summary>
    public bool IsNarrow
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Arrange();
        }
    }

    /// <summary>Called when the player has turned a wheel to another entry.</summary>
    public Action? Changed { get; set; }

    public int SelectedProfilePictureID => pictureIds[picturePicker.Index];

    public string SelectedFirstName => firstNames[firstNamePicker.Index];

    public string SelectedSecondName => secondNames[secondNamePicker.Index];

    /// <summary>Replaces all entries and turns each wheel to its first one. Call <see cref="SetSelectedProfile"/> afterwards.</summary>
    public void Initialize(IReadOnlyList<int> pictures, IReadOnlyList<string> first, IReadOnlyList<string> second)
    {
        (pictureIds, firstNames, secondNames) = (pictures, first, second);
        picturePicker.Entries = [.. pictures.Select(id => new PlayerPicture(PictureSize) { PictureIndex = id, FrameIndex = frame })];
        firstNamePicker.Entries = [.. first.Select(name => CreateNameLabel(name, FirstNameWidth))];
        secondNamePicker.Entries = [.. second.Select(name => CreateNameLabel(name, SecondNameWidth))];
    }

    /// <summary>Sets the frame of every picture.</summary>
    public void SetFrame(int newFrame)
    {
        frame = newFrame;
        foreach (var picture in picturePicker.Entries.Cast<PlayerPicture>())
            picture.FrameIndex = newFrame;
    }

    /// <summary>A wheel that doesn't have the entry stays where it is.</summary>
    public void SetSelectedProfile(int picture, string first, string second)
    {
        Turn(picturePicker, pictureIds, picture);
        Turn(firstNamePicker, firstNames, first);
        Turn(secondNamePicker, secondNames, second);

        void Turn<T>(WheelPicker picker, IReadOnlyList<T> entries, T target)
        {
            for (var i = 0; i < entries.Count; i++)
            {
                if (!EqualityComparer<T>.Default.Equals(entries[i], target))
                    continue;
                if (picker.Index != i)
                    picker.Select(i);
                return;
            }
        }
    }

    void Arrange()
    {
        Size = new(IsNarrow ? 768 : 1080, 860);
        var suffix = IsNarrow ? "-narrow" : "";
        (back.Picture, front.Picture) = (Pictures.Get("profile/easel-back" + suffix), Pictures.Get("profile/easel-front" + suffix));
        if (IsNarrow)
        {
            Place(picturePicker, 22, 246, .72f);
            Place(firstNamePicker, 286, 221, .8f, firstNameBand);
            Place(secondNamePicker, 525, 221, .8f, secondNameBand, PointerWidth);
        }
        else
        {
            Place(picturePicker, 44, 340, 1);
            Place(firstNamePicker, 410, 300, 1, firstNameBand);
            Place(secondNamePicker, 736, 300, 1, secondNameBand, PointerWidth);
        }
    }

    static void Place(WheelPicker picker, float x, float width, float scale, Band? band = null, float coveredWidth = 0)
    {
        picker.LayoutScale = scale;
        picker.Size = new Vector2(width - coveredWidth, WheelHeight) / scale;
        picker.At(x, WheelTop);
        band?.Size = new(width, BandHeight * scale);
        band?.At(x, WheelTop + (WheelHeight - BandHeight * scale) / 2);
    }

    static DynamicFont CreateNameLabel(string name, float maxWidth) => new(FontStyle.Value)
    {
        FontSize = 50, Color = Palette.Ink, Markup = false, Shrinks = true, Text = name, MaxSize = new(maxWidth, 80),
    };

    /// <summary>Marks the chosen entry of a wheel.</summary>
    sealed class Band : Node
    {
        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawRect(0, 0, Size.X, Size.Y, Paints.Fill(selectionColor.MultiplyAlpha(context.Alpha)));
    }
}
