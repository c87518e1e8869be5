/*
 * Offers a picture and two names on three turning rolls and reports what is selected. Initialize
 * fills the rolls and keeps the offered values in lists of the same order, so the index a roll
 * gives as Coming finds its value in the matching list. SetSelectedProfile goes the other way,
 * from a value to an index. When a roll rests, Chosen is called, and its receiver can read the
 * three Selected properties.
 */
namespace Brindlefog;

/// <summary>An easel with three rolls of paper: pictures, first names, second names. What stands in the middle is who the player is.</summary>
public sealed class ProfileScroller : Node
{
    const float PictureSize = 316;

    static readonly SKColor chosenGround = new(0xffffd457);

    readonly Roll avatarScroller = new(262) { Size = new(340, 540) };
    readonly Roll firstNameScroller = new(106) { Size = new(300, 540) };
    readonly Roll secondNameScroller = new(106) { Size = new(300, 540) };
    IReadOnlyList<int> pictureIds = [];
    IReadOnlyList<string> firstNames = [], secondNames = [];
    int frame;

    public ProfileScroller()
    {
        Size = new(1080, 860);
        // The bands share the centre of the name rolls, 66 + 540 / 2 = 278 + 116 / 2 = 336. The
        // front of the easel lies over the rolls and must let the pointer through, or they
        // couldn't be turned by hand.
        Children =
        [
            new Image("profile/easel-back").At(0, 0),
            new Band { Size = new(300, 116) }.At(410, 278),
            new Band { Size = new(300, 116) }.At(736, 278),
            avatarScroller.At(44, 66),
            firstNameScroller.At(410, 66),
            secondNameScroller.At(736, 66),
            new Image("profile/easel-front") { LetsPointerThrough = true }.At(0, 0),
        ];
        // Chosen is looked up only when a roll rests, so it may be set after construction.
        avatarScroller.Rested = firstNameScroller.Rested = secondNameScroller.Rested = () => Chosen?.Invoke();
    }

    /// <summary>Told when a roll has come to rest on something else.</summary>
    public Action? Chosen { get; set; }

    /// <summary>
    /// Throws until Initialize has supplied pictures, because the list starts empty; the two names
    /// behave alike.
    /// </summary>
    public int SelectedProfilePictureID => pictureIds[avatarScroller.Coming];

    public string SelectedFirstName => firstNames[firstNameScroller.Coming];

    public string SelectedSecondName => secondNames[secondNameScroller.Coming];

    /// <summary>Puts new paper on the rolls. They begin where the player has left them.</summary>
    public void Initialize(IReadOnlyList<int> pictures, IReadOnlyList<string> first, IReadOnlyList<string> second)
    {
        (pictureIds, firstNames, secondNames) = (pictures, first, second);
        avatarScroller.Entries = [.. pictures.Select(id => new PlayerPicture(PictureSize) { Number = id, Frame = frame })];
        firstNameScroller.Entries = [.. first.Select(Written)];
        secondNameScroller.Entries = [.. second.Select(Written)];
    }

    /// <summary>Around every picture.</summary>
    public void SetFrame(int newFrame)
    {
        // Kept for the pictures that a later Initialize creates.
        frame = newFrame;
        foreach (var picture in avatarScroller.Entries.Cast<PlayerPicture>())
            picture.Frame = newFrame;
    }

    /// <summary>Something that isn't on a roll leaves it where it is.</summary>
    public void SetSelectedProfile(int picture, string first, string second)
    {
        Turn(avatarScroller, pictureIds, picture);
        Turn(firstNameScroller, firstNames, first);
        Turn(secondNameScroller, secondNames, second);

        void Turn<T>(Roll roll, IReadOnlyList<T> offered, T wanted)
        {
            // The first match wins: for 7 in [4, 7, 7] the roll turns to index 1, unless 1 is
            // already coming.
            for (var i = 0; i < offered.Count; i++)
            {
                if (!EqualityComparer<T>.Default.Equals(offered[i], wanted))
                    continue;
                if (roll.Coming != i)
                    roll.TurnTo(i);
                return;
            }
        }
    }

    static DynamicFont Written(string name) => new(FontStyle.Value)
    {
        FontSize = 50, Color = Palette.Ink, Markup = false, Shrinks = true, Text = name, MaxSize = new(270, 80),
    };

    sealed class Band : Node
    {
        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawRect(0, 0, Size.X, Size.Y, Paints.Fill(chosenGround.Faded(context.Alpha)));
    }
}
