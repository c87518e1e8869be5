/*
 * Checks small helpers for maths, text, colours, languages, versions, collections and stored
 * preferences. Plain functions go into one table, whose results are already computed when the
 * table is built; a single theory then compares them with the expected values. An exception in one
 * of these calls therefore spoils the whole table and not just its own case. Helpers that throw,
 * change their input or give random results have separate tests.
 */
using System.Text;

namespace Brindlefog.Tests;

public sealed class HelperTests
{
    /// <summary>
    /// Neighbouring corners must follow each other, as the point tests treat the list as a closed
    /// outline. The direction doesn't matter, which the case with reversed corners checks.
    /// </summary>
    static readonly Vector2[] square = [new(0, 0), new(10, 0), new(10, 10), new(0, 10)];

    /// <summary>
    /// Both values are boxed and compared with Equals, so their types must match as well: an int 1
    /// is not equal to a float 1f. Write the expected value in the exact type that the helper
    /// returns.
    /// </summary>
    public static TheoryData<string, object?, object?> Cases => new()
    {
        { "bits of -1", (-1).CountBits(), 32 },
        { "7.4 in steps of 5", 7.4f.RoundToNextNumberStep(5), 10 },
        { "2.5 in steps of 5", 2.5f.RoundToNextNumberStep(5), 5 },
        { "0.4 in steps of 5", .4f.RoundToNextNumberStep(5), 0 },
        { "12.5 in steps of 5", 12.5f.RoundToNextNumberStep(5), 15 },
        { "-7 in steps of 5", (-7f).RoundToNextNumberStep(5), -5 },
        { "greatest common factor of 0 and 5", MathUtilities.GetGreatestCommonFactor(0, 5), 5 },
        { "greatest common factor of 84 and 36", MathUtilities.GetGreatestCommonFactor(84, 36), 12 },
        { "on a horizontal edge", MathUtilities.CrossProdTest(new Vector2(5, 0), new(0, 0), new(10, 0)), 0 },
        { "beside a horizontal edge", MathUtilities.CrossProdTest(new Vector2(15, 0), new(0, 0), new(10, 0)), 1 },
        { "inside the square", MathUtilities.JordanAlgorithm(new(5, 5), square), 1 },
        { "right of the square", MathUtilities.JordanAlgorithm(new(15, 5), square), -1 },
        { "left of the square", MathUtilities.JordanAlgorithm(new(-1, 5), square), -1 },
        { "on the square's edge", MathUtilities.JordanAlgorithm(new(10, 5), square), 0 },
        { "on the square's corner", MathUtilities.JordanAlgorithm(new(0, 0), square), 0 },
        { "inside the square with its corners reversed", MathUtilities.JordanAlgorithm(new(5, 5), [.. square.Reverse()]), 1 },
        { "centroid of the square", MathUtilities.GetCentroidIn2D([.. square.Select(corner => new Node { Position = corner })]), new Vector2(5) },
        { "nearest point on a line", MathUtilities.NearestPointOnLine(new(0, 1), new(7, 0), new(3, 9)), new Vector2(3, 1) },
        { "lines that meet", Intersect(new(0, 1, 0), Vector3.UnitX, new(2, 0, 0), Vector3.UnitY), new Vector3(2, 1, 0) },
        { "parallel lines", Intersect(Vector3.Zero, Vector3.UnitX, Vector3.UnitY, Vector3.UnitX), null },
        { "skew lines", Intersect(Vector3.Zero, Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY), null },
        { "between limits in descending order", MathUtilities.InBetween(5, 1, 3), true },
        { "in the box of a line", MathUtilities.IsPointOnLine(Vector3.Zero, new(10, 10, 0), new(10, 0, 0)), true },
        { "beyond a range", MathUtilities.Normalize(0, 10, 15), 1f },
        { "in a range", MathUtilities.Normalize(0, 10, 2.5f), .25f },
        { "cubic ease-out", new EaseOutCubic().Evaluate(.5f), .875f },
        { "half of a sine ease-in-out", MathF.Round(new EaseInOutSine().Evaluate(.5f), 5), .5f },
        { "a quarter turn", Round(new Vector2(1, 0).Rotate(90)), new Vector2(0, 1) },
        { "2D vector on the ground", new Vector2(2, 5).ToVector3(), new Vector3(2, 0, 5) },
        { "3D vector from above", new Vector3(1, 2, 3).ToVector2(), new Vector2(1, 3) },
        { "text as bytes", Convert.ToHexString("AB".GetBytes()), "41004200" },
        { "masked twice", "Frösche 🐸 \uD83D".Mask().Mask(), "Frösche 🐸 \uD83D" },
        { "colour as hexadecimal digits", new SKColorF(1, .5f, 0, .2f).HexRGBA(), "FF800033" },
        { "colour without its opacity", new SKColorF(1, .5f, 0, .2f).Hex(), "FF8000" },
        { "saturation 1", new SKColorF(.25f, .5f, .75f, .1f).ChangeSaturation(1).Hex(), new SKColorF(.25f, .5f, .75f).Hex() },
        { "random number of an empty list", new List<int>().GetRandomOrDefault(), 0 },
        { "random object of an empty list", new List<string>().GetRandomOrNull(), null },
        { "random element of an empty sequence", Enumerable.Empty<int>().Random(), 0 },
        { "null for an empty list", new List<int>().NullIfEmpty(), null },
        { "dictionary with a replaced value", string.Join(',', new Dictionary<string, int> { ["a"] = 1 }.AddRange([new("a", 2), new("b", 3)])), "[a, 2],[b, 3]" },
        { "two-dimensional array", string.Concat(new int[2, 3].InitializeValue(CountUp()).Cast<int>()), "123456" },
        { "code of Hebrew", LanguageHelper.GetLanguageCode(SystemLanguage.Hebrew), "IW" },
        { "unknown code, falls back to English", LanguageHelper.GetSystemLanguageForCode("xx"), SystemLanguage.English },
        { "unknown code, falls back to the computer's language", LanguageHelper.GetSystemLanguageByCode("xx"), LanguageHelper.DeviceLanguage },
        { "first language with the code of Chinese", SystemLanguageExtensions.ParseLanguageCode("zh"), SystemLanguage.Chinese },
        { "store's name of Korean", LanguageHelper.GetSteamLanguageCode("koreana"), "KO" },
        { "store's name in another case", LanguageHelper.GetSteamLanguageCode("German"), "EN" },
        { "Tolvan's code of Korean", TolvanLanguageHelper.GetLanguageCode(SystemLanguage.Korean), "KR" },
        { "Tolvan's code of Swedish", TolvanLanguageHelper.GetSystemLanguageForCode("se"), SystemLanguage.Swedish },
        { "usual code of Swedish", TolvanLanguageHelper.GetSystemLanguageForCode("sv"), SystemLanguage.Swedish },
        { "language that the portal lacks", TolvanLanguageHelper.GetValidPortalLanguageCode(SystemLanguage.Portuguese), "EN" },
        { "language of the portal", TolvanLanguageHelper.GetValidPortalLanguageCode(SystemLanguage.SerboCroatian), "HR" },
        { "operating system", OsAndStoreHelper.OS, "windows" },
        { "store of an Amazon tablet", OsAndStoreHelper.GetAppStore("Amazon KFTRWI").Name, "amazon" },
        { "store of another device", OsAndStoreHelper.GetAppStore("amazon").Name, "google" },
        { "build number", GameVersionUtilities.GetCurrentBuildNumber("01.04.002.7"), 2 },
        { "release with leading zeros", GameVersionUtilities.GetGameRelease("01.04.002"), "01.04" },
    };

    /// <summary>
    /// The cases are enumerated when the test runs and not during discovery, so their values
    /// needn't be serializable. The name in the first column tells which case failed.
    /// </summary>
    [Theory]
    [MemberData(nameof(Cases), DisableDiscoveryEnumeration = true)]
    public void Helpers_return_the_expected_value(string name, object? actual, object? expected) =>
        Assert.True(Equals(expected, actual), $"{name}: {actual} instead of {expected}");

    [Fact]
    public void Invalid_arguments_throw()
    {
        // The table shows that Hebrew has the code "IW", so "HE" is unknown here. This parser
        // throws, whereas the lookups of LanguageHelper fall back to a language.
        Assert.Throws<ArgumentOutOfRangeException>(() => SystemLanguageExtensions.ParseLanguageCode("HE"));
        // C# lets any number be cast to an enum, so the error can only come from the lookup of the
        // code.
        Assert.Throws<ArgumentOutOfRangeException>(() => ((SystemLanguage)43).GetLanguageCode());
        // A character takes two bytes, as "AB" becomes 41004200, so three bytes can't be a whole
        // text.
        Assert.Throws<ArgumentException>(() => new byte[3].GetString());
        // The build number is the third part, here "1-beta", which isn't a number.
        Assert.Throws<FormatException>(() => GameVersionUtilities.GetCurrentBuildNumber("2.4.1-beta"));
        Assert.ThrowsAny<ArgumentOutOfRangeException>(() => new List<int>().GetRandom());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(6)]
    [InlineData(100)]
    public void A_permutation_has_each_number_once(int length)
    {
        var permutation = new MathUtilities.Permutation(length, new(7));
        int[] numbers = [.. Enumerable.Range(0, length)];
        // Sorting the results must give 0 to length - 1 again, which rules out duplicates, gaps
        // and values out of range. For length 4, the results 2, 0, 3, 1 would pass and 2, 0, 2, 1
        // would not. Length 1 must map 0 to itself.
        Assert.Equal(numbers, numbers.Select(permutation.GetPermutatedIndex).Order());
        Assert.Equal(numbers, numbers.Select(permutation.GetPermutatedIndexAlt).Order());
    }

    [Fact]
    public void A_new_Uid_never_equals_a_deserialized_one()
    {
        var deserialized = Enumerable.Range(0, 50).Select(_ => JsonSerializer.Default.Deserialize<Uid>("""{"Id": 17}""")!).ToList();
        Assert.All(deserialized, uid => Assert.Equal(17, uid));
        // A hundred new ids and the 17 make 101 different numbers only if the new ones differ from
        // each other and from the deserialized id.
        Assert.Equal(101, Enumerable.Range(0, 100).Select(_ => new Uid().Id).Append(17).Distinct().Count());
    }

    [Fact]
    public void ForEach_visits_items_that_are_added_during_the_loop_and_Shuffle_keeps_all_items()
    {
        List<int> list = [1, 2];
        // A foreach over a List would throw as soon as the callback adds to it. The index check
        // keeps the loop finite: 1 and 2 add 10 and 20, and the visits at indexes 2 and 3 add
        // nothing.
        list.ForEach((number, index) =>
        {
            if (index < 2)
                list.Add(number * 10);
        });
        Assert.Equal([1, 2, 10, 20], list);
        list.Shuffle();
        // The order is random after shuffling, so the items are sorted before the comparison.
        Assert.Equal([1, 2, 10, 20], list.Order());
    }

    [Fact]
    public void Obfuscated_preferences_replace_plain_ones_and_do_not_depend_on_the_culture()
    {
        var store = new Preferences(DataFolder.CreateTemporary());
        PrefsEncrypted.Setup(store, "toad");
        // The value is written past PrefsEncrypted, as plain text, and must still be readable
        // through it. The next write through PrefsEncrypted removes the plain entry, so that no
        // outdated value remains beside the new one.
        store.SetInt("lives", 7);
        Assert.Equal(7, PrefsEncrypted.GetInt("lives"));
        PrefsEncrypted.SetInt("lives", 8);
        Assert.False(store.Has("lives"));
        Assert.Equal((8, true), (PrefsEncrypted.GetInt("lives"), PrefsEncrypted.HasKey("lives")));

        // German writes 1.5 as "1,5". If the float were stored in the format of the current
        // culture, reading it under en-US would not give 1.5 again.
        System.Globalization.CultureInfo.CurrentCulture = new("de-DE");
        PrefsEncrypted.SetFloat("size", 1.5f);
        System.Globalization.CultureInfo.CurrentCulture = new("en-US");
        Assert.Equal(1.5f, PrefsEncrypted.GetFloat("size"));

        // Letters that match the key must not show through.
        PrefsEncrypted.SetString("name", "toad 🐸");
        Assert.Equal("toad 🐸", PrefsEncrypted.GetString("name"));
        // The entry has its own suffix and is Base64, so it must be decoded first. Otherwise the
        // check would pass even if nothing but Base64 hid the name.
        Assert.DoesNotContain("toad", Encoding.UTF8.GetString(Convert.FromBase64String(store.GetText("name_encoded"))));
        PrefsEncrypted.Setup(store, "newt");
        // The value was written with the other key. Reading it must give the default instead of
        // throwing or returning a garbled number.
        Assert.Equal(3, PrefsEncrypted.GetInt("lives", 3));
        PrefsEncrypted.DeleteKey("lives");
        Assert.False(PrefsEncrypted.HasKey("lives"));
    }

    /// <summary>
    /// Turns the bool and the out parameter into one value for the table: the boxed point, or null
    /// if the lines don't meet.
    /// </summary>
    static object? Intersect(Vector3 point1, Vector3 direction1, Vector3 point2, Vector3 direction2) =>
        MathUtilities.LineLineIntersection(point1, direction1, point2, direction2, out var point) ? point : null;

    /// <summary>
    /// Sine and cosine of a right angle leave tiny remainders in floats, so an exact comparison
    /// needs rounding.
    /// </summary>
    static Vector2 Round(Vector2 vector) => new(MathF.Round(vector.X, 5), MathF.Round(vector.Y, 5));

    /// <summary>
    /// The closure keeps its number between calls. The result "123456" thus shows that the array is
    /// filled once per element and row by row, the order in which Cast enumerates it.
    /// </summary>
    static Func<int> CountUp()
    {
        var number = 0;
        return () => ++number;
    }
}
