/*
 * Checks line breaking, markup, shaping, fitting, caret positions and painting of laid-out text.
 * The tests get a layout from TextLayout.Get and examine it in one of two ways: by its lines,
 * carets and size, or by the pixels that Paint leaves in a bitmap. Lines turns a layout into plain
 * strings for the first way, and the two Draw overloads make the bitmap for the second. The shared
 * styles are varied using with-expressions, so no test changes them for another.
 */
namespace Engine.Tests;

public class TextLayoutTests
{
    static readonly TextStyle Body = new() { Size = 32 };
    static readonly TextStyle Outlined =
        new() { Size = 40, Weight = 800, Outline = new TextOutline(SKColors.Black, 10) };

    /// <summary>
    /// Start and End index into layout.Text, from which tags are already removed, not into the
    /// tagged source. TrimEnd drops the space or newline at which a line was broken, so that
    /// expected lines can be written without it.
    /// </summary>
    static string[] Lines(TextLayout layout) =>
        [.. layout.Lines.Select(line => layout.Text[line.Start..line.End].TrimEnd())];

    /// <summary>
    /// The bars in the expected text mark line ends. "one two six ten" breaks before "six" so that
    /// "ten" isn't left alone on the last line, and the same holds for a paragraph that ends at a
    /// newline. A final newline yields an empty last line. A hyphen allows a break after it in
    /// "well-known" but not in "-5", a no-break space holds "100 km" together, and a word wider
    /// than the line is split between letters.
    /// </summary>
    [Theory]
    [InlineData("one two three", 130, "one two|three")]
    [InlineData("one two six ten", 200, "one two|six ten")]
    [InlineData("one two six ten\nand more", 200, "one two|six ten|and more")]
    [InlineData("To the left, where the soup is. It was soup until Tuesday.", 272, "To the left,|where the soup|is. It was soup|until Tuesday.")]
    [InlineData("Your squad is empty. The enemy would win by turning up.", 780, "Your squad is empty. The|enemy would win by turning up.")]
    [InlineData("one\ntwo\n", 1000, "one|two|")]
    [InlineData("line\r\nbreak", 1000, "line|break")]
    [InlineData("well-known", 130, "well-|known")]
    [InlineData("a 100\u00A0km", 130, "a|100\u00A0km")]
    [InlineData("costs -5", 100, "costs|-5")]
    [InlineData("Wolkenkuckucksheim", 150, "Wolkenk|uckucksh|eim")]
    [InlineData("", 100, "")]
    public void Text_breaks_at_spaces_and_hyphens_and_avoids_a_very_short_last_line(string text, float width, string expected)
    {
        var layout = TextLayout.Get(text, Body, width);
        Assert.Equal(expected.Split('|'), Lines(layout));
        // The widths are checked as well because the right words on a line don't prove that the
        // line fits.
        Assert.All(layout.Lines, line => Assert.True(line.Width <= width));
    }

    [Fact]
    public void Chinese_breaks_between_characters_but_no_line_starts_with_a_full_stop()
    {
        const string text = "怪兽在雾里打架。灯笼亮了。";
        // Stepping by 7 from 70 to 399 moves the break through the sentence, so that at some
        // widths it would fall just before a full stop. The smallest width still has room for two
        // glyphs of size 32, which a full stop needs to stay with the character before it.
        for (var width = 70; width < 400; width += 7)
        {
            var lines = Lines(TextLayout.Get(text, Body, width));
            // The text has no spaces, so trimming removes nothing and the joined lines must give
            // back every character.
            Assert.Equal(text, string.Concat(lines));
            Assert.DoesNotContain(lines, line => line.StartsWith('。'));
        }
    }

    /// <summary>
    /// Unclosed, unopened and malformed colour tags vanish from the text, while an unknown tag such
    /// as &lt;wink&gt; stays as written. In "5 &lt;color=red&gt;&gt; 7" the tag ends at the first
    /// bracket and the second is kept. A sprite takes up exactly one character, U+FFFC, so it has
    /// an index like a letter.
    /// </summary>
    [Theory]
    [InlineData("plain > text < here", "plain > text < here")]
    [InlineData("<color=#FFF>a</color>b", "ab")]
    [InlineData("<color=#12345678>open to the end", "open to the end")]
    [InlineData("</color>never opened</b>", "never opened")]
    [InlineData("Lvl 3 - <color=#>broken", "Lvl 3 - broken")]
    [InlineData("5 <color=red>> 7", "5 > 7")]
    [InlineData("a<br>b", "a\nb")]
    [InlineData("<wink> <b>x</b>", "<wink> x")]
    [InlineData("<sprite name=gold><sprite name=\"gold\">", "\uFFFC\uFFFC")]
    public void Known_tags_are_interpreted_and_all_other_text_stays(string tagged, string shown)
    {
        Assert.Equal(shown, TextLayout.Get(tagged, Body).Text);
        // Without markup the same input must come back unchanged, tags included.
        Assert.Equal(tagged, TextLayout.Get(tagged, Body with { Markup = false }).Text);
    }

    [Fact]
    public void Nested_color_tags_use_the_innermost_color()
    {
        // Large, heavy letters have stems wide enough to contain fully opaque pixels, which the
        // scan below relies on.
        var style = Body with { Weight = 800, Size = 60 };
        using var bitmap = Draw("<color=red>I<color=#00FF00>I</color>I</color>I", style, 200, 80);
        var seen = new List<SKColor>();
        // Walks along one pixel row through the four stems and notes a colour when it differs from
        // the last one noted. Half-transparent edge pixels are skipped since their colours are
        // blends. The last letter stands outside the tags and shows the default white.
        for (var x = 0; x < bitmap.Width; x++)
        {
            var color = bitmap.GetPixel(x, 45);
            if (color.Alpha == 255 && (seen.Count == 0 || seen[^1] != color))
                seen.Add(color);
        }
        Assert.Equal([SKColors.Red, new SKColor(0xFF00FF00), SKColors.Red, SKColors.White], seen);
    }

    [Fact]
    public void Colors_do_not_move_the_letters()
    {
        const string plain = "AVATAR office مرحبا";
        // Each letter gets its own pair of tags. Shaping the coloured pieces separately would lose
        // the kerning of "AV", a possible ligature in "ffi" and the joined forms of the Arabic
        // letters, and the carets would shift.
        var tagged = string.Concat(plain.Select(letter => $"<color=#FF0000>{letter}</color>"));
        var first = TextLayout.Get(plain, Outlined);
        var second = TextLayout.Get(tagged, Outlined);
        // Tags don't count as characters, so the same index means the same letter in both layouts.
        // The loop includes the caret behind the last letter.
        for (var i = 0; i <= plain.Length; i++)
            Assert.Equal(first.Caret(i).Left, second.Caret(i).Left);
    }

    [Fact]
    public void A_space_after_an_emoji_is_as_wide_as_any_other()
    {
        var (plain, smiling) = (TextLayout.Get("a a", Body), TextLayout.Get("😀 a", Body));
        // The emoji takes two UTF-16 units, so its space lies between carets 2 and 3 instead of 1
        // and 2.
        Assert.Equal(plain.Caret(2).Left - plain.Caret(1).Left, smiling.Caret(3).Left - smiling.Caret(2).Left, 0.01f);
    }

    [Fact]
    public void The_outline_of_a_letter_never_covers_its_neighbours()
    {
        using var plain = Draw("WAVAWA", Outlined with { Outline = TextOutline.None }, 240, 70);
        using var outlined = Draw("WAVAWA", Outlined, 240, 70);
        var filled = 0;
        for (var y = 0; y < plain.Height; y++)
        {
            for (var x = 0; x < plain.Width; x++)
            {
                // A pure white pixel lies inside a letter. It must still be white with outlines,
                // which fails if the outline of one letter is painted over the fill of the one
                // beside it. These letters are kerned closely, so a wide outline reaches into the
                // neighbours.
                if (plain.GetPixel(x, y) != SKColors.White)
                    continue;
                filled++;
                Assert.Equal(SKColors.White, outlined.GetPixel(x, y));
            }
        }
        // Without this the test would also pass if nothing had been drawn.
        Assert.True(filled > 500);
    }

    /// <summary>Otherwise a Chinese name would be blank on a computer without such fonts.</summary>
    [Theory]
    [InlineData("\U0010FFFD", true)]
    [InlineData("\u0007", false)]
    [InlineData("\u200D", false)]
    public void A_box_replaces_a_character_that_no_font_has_unless_it_is_invisible(string text, bool isVisible)
    {
        // The first case is a private-use character, for which a visible box is expected. The
        // control character and the zero-width joiner must leave the bitmap empty.
        using var drawn = Draw(text, Body, 60, 60);
        Assert.Equal(isVisible, drawn.Pixels.Any(pixel => pixel.Alpha > 0));
    }

    [Fact]
    public void The_font_size_shrinks_until_the_text_fits()
    {
        const string text = "A long name for a small button";
        var layout = TextLayout.Get(text, Body with { Size = 60, MinSize = 10 }, 200, 60);
        // The upper limit of 40 proves that the size really went down from 60, and the lower one
        // that it respects MinSize.
        Assert.InRange(layout.FontSize, 10, 40);
        Assert.True(layout.Size.X <= 200 && layout.Size.Y <= 60);
        // A text that fits keeps its full size, even if MinSize would allow a smaller one.
        Assert.Equal(60, TextLayout.Get("Hi", Body with { Size = 60, MinSize = 10 }, 200, 90).FontSize);
    }

    [Theory]
    [InlineData(200, 50)]
    [InlineData(60, 50)]
    [InlineData(200, 100)]
    public void With_Ellipsis_a_text_that_does_not_fit_its_box_ends_with_an_ellipsis(int width, int height)
    {
        var style = Body with { Ellipsis = true };
        const string text = "Far too many words for such a very little box";
        var layout = TextLayout.Get(text, style, width, height);
        Assert.True(layout.IsTruncated);
        // A short last line that isn't visible must not shorten the others.
        Assert.Equal(Lines(TextLayout.Get(text, style with { AvoidsShortLastLine = false }, width, height)), Lines(layout));
        Assert.True(layout.Size.X <= width && layout.Size.Y <= height);
        using var drawn = Draw(layout, width, height);
        // Builds the expected picture from the visible lines, joined by newlines and followed by a
        // typed ellipsis, in a style that doesn't truncate. Equal bytes mean that the automatic
        // ellipsis sits exactly where a typed one would, and that nothing of the hidden text is
        // painted.
        using var expected = Draw(TextLayout.Get($"{string.Join('\n', Lines(layout))}…", Body, width, height), width, height);
        Assert.Equal(expected.Bytes, drawn.Bytes);
        Assert.False(TextLayout.Get("Fits", style, width, height).IsTruncated);
    }

    [Theory]
    [InlineData("Fight on", false)]
    [InlineData("مرحبا بك", true)]
    [InlineData("שלום 12", true)]
    public void Right_to_left_text_starts_on_the_right(string text, bool fromTheRight)
    {
        var layout = TextLayout.Get(text, Body, 400);
        // Caret 0 stands before the first character, so in right-to-left text it is at the right
        // edge of the 400 wide layout, and caret 1 is further left.
        Assert.Equal(fromTheRight ? 400 : 0, layout.Caret(0).Left, 0.5f);
        Assert.Equal(fromTheRight, layout.Caret(1).Left < layout.Caret(0).Left);
    }

    [Fact]
    public void Every_line_of_an_arabic_paragraph_starts_on_the_right()
    {
        var layout = TextLayout.Get("مرحبا بالعالم Boohilda يا صديقي\nHello", Body, 190);
        // Makes sure that one line begins with the Latin word. That line must be aligned to the
        // right too, because the direction belongs to the paragraph and not to the line.
        Assert.Contains(layout.Lines, line => layout.Text[line.Start] == 'B');
        Assert.All(layout.Lines.SkipLast(1), line => Assert.Equal(190, line.Left + line.Width, 0.5f));
        // "Hello" follows a newline and is a paragraph of its own, so it starts on the left.
        Assert.Equal(0, layout.Lines[^1].Left);
    }

    [Fact]
    public void Numbers_within_arabic_keep_their_order()
    {
        var layout = TextLayout.Get("لديك 120 ذهب", Body, 400);
        var digits = layout.Text.IndexOf('1');
        // The carets before 1, 2 and 0 must move to the right, although the words around the
        // number run to the left.
        Assert.True(layout.Caret(digits).Left < layout.Caret(digits + 1).Left);
        Assert.True(layout.Caret(digits + 1).Left < layout.Caret(digits + 2).Left);
    }

    [Theory]
    [InlineData("Wrapped text over some lines\n\nand an e\u0301 with a mark")]
    [InlineData("مرحبا بالعالم وأهلا وسهلا")]
    [InlineData("Smile 👩‍👩‍👧 and 𝔘 go on")]
    public void HitTest_at_the_position_of_a_caret_returns_its_index(string text)
    {
        var layout = TextLayout.Get(text, Body, 220);
        // Advances by whole text elements, because a caret inside an accented letter, a joined
        // emoji or a surrogate pair is no position that a hit could return. At the end of the text
        // the element length would be 0 and the loop would never finish, hence the step of 1.
        for (var i = 0; i <= text.Length; i += i < text.Length
            ? System.Globalization.StringInfo.GetNextTextElementLength(text.AsSpan(i)) : 1)
        {
            var caret = layout.Caret(i);
            Assert.Equal(i, layout.HitTest(new Vector2(caret.Left, caret.MidY)));
        }
    }

    [Fact]
    public void Painting_allocates_nothing()
    {
        using var surface = SKSurface.Create(new SKImageInfo(300, 100));
        // The first frames may fill caches; the measurement covers a repeated frame. Get is part
        // of that frame, so looking up an unchanged layout must not allocate either.
        for (var i = 0; i < 10; i++)
            Frame();
        Assert.Equal(0, Allocations.Measure(Frame));

        void Frame() =>
            TextLayout.Get("Pay 5 <sprite name=gold> <color=#FF0000>now", Outlined, 300).Paint(surface.Canvas, null, 0.5f);
    }

    static SKBitmap Draw(string text, TextStyle style, int width, int height) => Draw(TextLayout.Get(text, style), width, height);

    /// <summary>
    /// The caller owns the returned bitmap and has to dispose it.
    /// </summary>
    static SKBitmap Draw(TextLayout layout, int width, int height)
    {
        var bitmap = new SKBitmap(width, height);
        using var canvas = new SKCanvas(bitmap);
        layout.Paint(canvas);
        return bitmap;
    }
}
