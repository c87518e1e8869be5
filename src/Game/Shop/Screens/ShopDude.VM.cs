namespace Brindlefog;

public sealed partial class ShopDude
{
    /// <summary>The shopkeeper's mood and what he says.</summary>
    public sealed class VM : ViewModel
    {
        /// <summary>Milliseconds.</summary>
        const double JoyDuration = 2000;

        static readonly string[] shopLines =
        [
            LC.SHOP_DUDE_0, LC.SHOP_DUDE_1, LC.SHOP_DUDE_2, LC.SHOP_DUDE_3, LC.SHOP_DUDE_4, LC.SHOP_DUDE_5, LC.SHOP_DUDE_6, LC.SHOP_DUDE_7, LC.SHOP_DUDE_8,
        ];

        readonly IReadOnlyList<string> lines;
        ShopDudePicture.Mood defaultMood;

        /// <summary>Starts with a random line and a random mood. Every line fits every mood.</summary>
        /// <param name="lines">Localization keys of his lines. Null for those of the shop.</param>
        public VM(IReadOnlyList<string>? lines = null)
        {
            this.lines = lines ?? shopLines;
            var moods = Enum.GetValues<ShopDudePicture.Mood>();
            Mood = defaultMood = moods[RandomGenerator.Shared.Range(0, moods.Length)];
            Chat();
        }

        /// <summary>For the popup in which the player pays with diamonds instead.</summary>
        public static IReadOnlyList<string> ConversionLines { get; } = [LC.CONVERSION_DUDE_0, LC.CONVERSION_DUDE_1, LC.CONVERSION_DUDE_2, LC.CONVERSION_DUDE_3];

        public ShopDudePicture.Mood Mood { get; private set => setProperty(ref field, value); }

        public string Speech { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Says a random line.</summary>
        public void Chat() => Speech = Localizer.L(lines[RandomGenerator.Shared.Range(0, lines.Count)]);

        public void Say(string speech) => Speech = speech;

        public void Say(string speech, ShopDudePicture.Mood mood) => (Speech, Mood, defaultMood) = (speech, mood, mood);

        /// <summary>He has sold something. The mood lasts for a moment.</summary>
        public void Rejoice()
        {
            Mood = ShopDudePicture.Mood.Sold;
            runDelayed(() => Mood = defaultMood, JoyDuration);
        }
    }
}
