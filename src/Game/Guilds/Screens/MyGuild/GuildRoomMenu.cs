/*
 * Draws the guild's house with a door for each room and reports clicks on them. Doors are stored
 * by the numeric value of their room, which also gives their floor and drawing. Clicking only
 * calls the callback; the light and the doors change when Open is called.
 */
namespace Brindlefog;

/// <summary>Navigation between the guild's rooms, drawn as a house. The open room is lit.</summary>
sealed class GuildRoomMenu : Node
{
    /// <summary>
    /// Indexed by GuildRoom, so the order must match the enum, and a new room without a drawing
    /// makes the constructor throw.
    /// </summary>
    static readonly string[] drawings = ["hall", "chat", "quest", "pot", "boss"];

    readonly Image emblem = new() { Size = new(128) };
    readonly Image light = new("guild/room_open");
    readonly Door[] doors;

    /// <param name="opened">Called with the room that the player has clicked.</param>
    public GuildRoomMenu(Action<GuildRoom> opened)
    {
        Size = new(320, 966);
        // The values are enumerated in ascending order, so a room's value is its index here as
        // long as the enum starts at 0 and has no gaps.
        doors = [.. Enum.GetValues<GuildRoom>().Select(room => new Door(drawings[(int)room], () => opened(room)))];
        Children =
        [
            new Image("guild/house").At(0, 0),
            emblem.At(96, 64),
            .. doors.Select((door, floor) => door.At(35, TopOf(floor))),
            light,
        ];
    }

    public void ShowEmblem(Picture picture) => emblem.Picture = picture;

    public void ShowAlerts(bool quest, bool chat)
    {
        doors[(int)GuildRoom.Quest].Alert.SetStatus(quest);
        doors[(int)GuildRoom.Chat].Alert.SetStatus(chat);
    }

    public void Open(GuildRoom room)
    {
        light.At(21, TopOf((int)room) - 12);
        for (var floor = 0; floor < doors.Length; floor++)
            doors[floor].IsOpen = floor == (int)room;
    }

    /// <summary>
    /// Doors are 132 high, which leaves 14 between floors. The last one, floor 4, starts at 798 and
    /// ends at 930, within the menu's height of 966.
    /// </summary>
    static float TopOf(int floor) => 214 + 146 * floor;

    sealed class Door : Engine.Button
    {
        static readonly SKColor dark = new(0xff8f83bd), hovered = new(0xffc8bfe6);

        readonly Image room;

        public Door(string drawing, Action clicked)
        {
            Size = new(250, 132);
            Children =
            [
                (room = new Image("guild/rooms/" + drawing) { PinnedTo = Anchors.Fill }),
                (Alert = new MapAlert { PinnedTo = Anchors.TopRight, Pivot = new(.5f), Position = new(-8, -12) }),
            ];
            Clicked = clicked;
            // Sets the initial tint. It must come after the children, because it uses the room's
            // image.
            OnStateChanged();
        }

        public MapAlert Alert { get; }

        public bool IsOpen
        {
            get;
            set
            {
                field = value;
                OnStateChanged();
            }
        }

        /// <summary>
        /// Being open takes precedence over hover and focus.
        /// </summary>
        protected override void OnStateChanged() => room.Tint = IsOpen ? SKColors.White : IsHovered || IsFocused ? hovered : dark;

        protected override void OnClick()
        {
            // The open room's door ignores clicks, so there is neither a sound nor a callback.
            if (IsOpen)
                return;
            Sounds.Play("Switch_Tab");
            base.OnClick();
        }
    }
}
