/*
 * Turns a text and its style tags into clusters of glyphs for line breaking, placement and
 * painting. Get returns a cached instance or runs the constructor, which fills the lists once. The
 * outer Shape walks through the text element by element, collects neighbours into runs and passes
 * each finished run to the inner Shape, which lets HarfBuzz choose glyphs and appends clusters.
 * CompleteClusters then sets what depends on the following cluster, so it needs them in text
 * order. Clusters end up in that order, while the glyphs of a right-to-left run stay in visual
 * order.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using HarfBuzzSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Engine;

/// <summary>
/// The glyphs of a text in logical order and at size 1, before it is broken into lines. All sizes and widths of the same text share them.
/// </summary>
sealed class ShapedText
{
    /// <summary>
    /// Size, colour and wrapping aren't part of the key, so styles that differ only in these share
    /// an entry. Whatever changes the glyphs has to be in it.
    /// </summary>
    static readonly BoundedCache<(string Text, string Family, int Weight, bool Italic, bool Markup), ShapedText> cache =
        new(500);

    /// <summary>The heaviest weight that common fonts have.</summary>
    const int HeaviestWeight = 800;

    /// <summary>
    /// Each thread fills and reads its own buffer. An initializer would run on one thread only, so
    /// Shape creates the buffer on first use.
    /// </summary>
    [ThreadStatic]
    static Buffer? sharedBuffer;

    readonly List<FontFace> faces = [];
    readonly List<TextCluster> clusters = [];
    readonly List<ushort> glyphs = [];
    readonly List<Vector2> offsets = [];
    /// <summary>
    /// Has to be ordered by Start and not empty, because the loops that look for the span of a
    /// position only step forward from a known one.
    /// </summary>
    readonly List<TextSpan> spans;

    /// <summary>The direction of each UTF-16 unit, as a level of <see cref="Bidi"/>. Null if the whole text runs to the right.</summary>
    readonly byte[]? levels;

    readonly int weight;
    readonly bool italic;

    /// <summary>
    /// Shape reads all the other members, so it comes last.
    /// </summary>
    ShapedText(RichText richText, string family, int weight, bool italic)
    {
        Text = richText.Text;
        spans = [.. richText.Spans];
        levels = Bidi.Levels(Text);
        this.weight = weight;
        this.italic = italic;
        MainFace = Fonts.Find(family, weight, italic);
        Shape(family);
    }

    public string Text { get; }

    public FontFace MainFace { get; }

    public IReadOnlyList<TextSpan> Spans => spans;

    public IReadOnlyList<FontFace> Faces => faces;

    /// <summary>
    /// A view of the list's own storage, which stays valid because the list no longer grows after
    /// construction.
    /// </summary>
    public ReadOnlySpan<TextCluster> Clusters => CollectionsMarshal.AsSpan(clusters);

    public ReadOnlySpan<ushort> Glyphs => CollectionsMarshal.AsSpan(glyphs);

    /// <summary>The position of each glyph relative to the start of its cluster, y down, at size 1.</summary>
    public ReadOnlySpan<Vector2> Offsets => CollectionsMarshal.AsSpan(offsets);

    public bool IsItalic(int span) => italic || spans[span].Italic;

    /// <summary>The direction of the paragraph to which the line belongs, as a level of <see cref="Bidi"/>.</summary>
    public byte ParagraphLevel(int lineStart) =>
        levels is null ? (byte)0 : Bidi.ParagraphLevel(Text.AsSpan(Text.AsSpan(0, lineStart).LastIndexOf('\n') + 1));

    public static ShapedText Get(string text, TextStyle style)
    {
        var weight = WeightOf(style);
        // Without a '<' there is nothing to parse, so the text shares its entry with the same text
        // in a style without markup.
        var markup = style.Markup && text.Contains('<');
        return cache.Get(
            (text, style.Family, weight, style.Italic, markup),
            static key => new ShapedText(
                key.Markup ? RichText.Parse(key.Text) : RichText.Plain(key.Text), key.Family, key.Weight, key.Italic));
    }

    public static void ClearCache() => cache.Clear();

    public static int WeightOf(TextStyle style) => style.Bold ? MakeBolder(style.Weight) : style.Weight;

    /// <summary>
    /// Applies once for a bold style and again for a bold tag: 400 becomes 600, and a bold tag
    /// within it 800. From 700 it also gives 800, not 900.
    /// </summary>
    static int MakeBolder(int weight) => Math.Min(HeaviestWeight, weight + 200);

    void Shape(string family)
    {
        // The default run starts at 0 and has no face. The first element replaces it, and if the
        // text is empty, Shape ignores it.
        var run = default(Run);
        var span = 0;
        for (var i = 0; i < Text.Length;)
        {
            while (span + 1 < spans.Count && spans[span + 1].Start <= i)
                span++;
            var length = StringInfo.GetNextTextElementLength(Text.AsSpan(i));
            var kind = GetKind(i, span);
            if (kind is TextClusterKind.Sprite or TextClusterKind.LineBreak)
            {
                // Pictures and line breaks have no glyphs. The text before them is shaped first,
                // so that the clusters stay in text order.
                Shape(run, i);
                clusters.Add(new TextCluster
                {
                    Start = i,
                    End = i + length,
                    Span = span,
                    Level = levels?[i] ?? 0,
                    Kind = kind,
                    Advance = kind == TextClusterKind.Sprite ? TextSprite.Width(spans[span].Sprite!) * spans[span].Scale : 0,
                    MayBreakAfter = LineBreakRules.IsAllowed(Text, i + length),
                });
                i += length;
                // An empty placeholder that starts at the next element, which replaces it. Its
                // common script keeps a following space from taking over a font.
                run = new Run(i, span, MainFace, Script.Common, 0);
                continue;
            }
            var next = CreateRun(i, length, span, family, run);
            // The run is still empty.
            if (i == run.Start)
            {
                run = next;
            }
            else if (!next.Continues(run, spans))
            {
                Shape(run, i);
                run = next;
            }
            else if (run.Script == Script.Common)
            {
                // A run that began with neutral characters takes the script of its first letter:
                // in "(abc" the bracket is shaped as Latin too.
                run = run with { Script = next.Script };
            }
            i += length;
        }
        Shape(run, Text.Length);
    }

    TextClusterKind GetKind(int index, int span)
    {
        if (Text[index] is '\n' or '\r')
            return TextClusterKind.LineBreak;
        // Only the element at the start of the span becomes the picture.
        if (spans[span].Sprite is not null && spans[span].Start == index)
            return TextClusterKind.Sprite;
        return LineBreakRules.IsSpace(Text[index]) ? TextClusterKind.Space : TextClusterKind.Letters;
    }

    Run CreateRun(int index, int length, int span, string family, Run previous)
    {
        // The first character stands for the whole element when the script and a fallback font are
        // chosen.
        Rune.DecodeFromUtf16(Text.AsSpan(index), out var rune, out _);
        var runWeight = spans[span].Bold ? MakeBolder(weight) : weight;
        var face = spans[span].Bold || spans[span].Italic ? Fonts.Find(family, runWeight, IsItalic(span)) : MainFace;
        var element = Text.AsSpan(index, length);
        // An element that begins with ASCII keeps the font of its style unchecked. For others, one
        // missing visible character moves the whole element to a fallback, so that an accent isn't
        // separated from its letter.
        if (rune.Value > 0x7E && !ContainsAll(face, element))
            face = Fonts.FindFallback(rune.Value, runWeight, face, IsEmoji(rune, element));
        // A space uses the font of the previous word, because emoji fonts have very wide spaces.
        else if (rune.Value == ' ' && previous.Script != Script.Common && previous.Face?.Contains(' ') == true
            && HaveSameStyle(previous.Span, span))
            face = previous.Face;
        // Digits, spaces and most ASCII punctuation lie below 'A' and need no lookup. Combining
        // marks inherit their script and count as common, so that they don't split a run.
        var script = rune.Value < 'A' ? Script.Common : UnicodeFunctions.Default.GetScript(rune.Value);
        return new Run(index, span, face, script == Script.Inherited ? Script.Common : script, levels?[index] ?? 0);
    }

    /// <summary>
    /// Ignores the scale. A space of another size may take over the font, but Continues still puts
    /// it into a run of its own.
    /// </summary>
    bool HaveSameStyle(int first, int second) =>
        first == second || spans[first].Bold == spans[second].Bold && spans[first].Italic == spans[second].Italic;

    /// <summary>
    /// The selector U+FE0F asks for the coloured form of a character that also exists as plain
    /// text, such as the heart U+2764.
    /// </summary>
    static bool IsEmoji(Rune first, ReadOnlySpan<char> element) =>
        first.Value is >= 0x1F000 and <= 0x1FFFF || element.Contains('\uFE0F');

    /// <summary>Whether the font has all characters that are visible.</summary>
    static bool ContainsAll(FontFace face, ReadOnlySpan<char> element)
    {
        foreach (var rune in element.EnumerateRunes())
        {
            // Characters without a width, variation selectors and the soft hyphen.
            var invisible = rune.Value is >= 0x200B and <= 0x200F or >= 0xFE00 and <= 0xFE0F or 0xAD or 0x2060;
            if (!invisible && !face.Contains(rune.Value))
                return false;
        }
        return true;
    }

    void Shape(Run run, int end)
    {
        // Runs without any text arrive here after a picture or a line break, and for an empty
        // text.
        if (run.Face is null || end <= run.Start)
            return;
        var buffer = sharedBuffer ??= new Buffer();
        buffer.ClearContents();
        // Passing the whole text with a range lets HarfBuzz see the neighbouring characters, and
        // makes its cluster values positions in Text instead of in the run.
        buffer.AddUtf16(Text.AsSpan(), run.Start, end - run.Start);
        // Fills in script, language and direction. What the run knows better replaces the guess
        // below.
        buffer.GuessSegmentProperties();
        if (run.Script != Script.Common)
            buffer.Script = run.Script;
        buffer.Direction = run.Level % 2 == 0 ? Direction.LeftToRight : Direction.RightToLeft;
        // Converts font units to size 1 and includes the scale of the tag. One factor serves the
        // whole run, which is why Continues separates spans of different scale.
        var scale = run.Face.Shape(buffer) * spans[run.Span].Scale;
        var face = faces.IndexOf(run.Face);
        if (face < 0)
        {
            face = faces.Count;
            faces.Add(run.Face);
        }

        var infos = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();
        var firstCluster = clusters.Count;
        for (var i = 0; i < infos.Length;)
        {
            var cluster = new TextCluster
            {
                Start = (int)infos[i].Cluster,
                FirstGlyph = glyphs.Count,
                Face = (short)face,
                Level = run.Level,
            };
            // Offsets count from the start of the cluster, and y is negated because HarfBuzz
            // counts it upwards. If the first glyph advances by 500 and the scale is 0.001, the
            // second one sits at x = 0.5 plus its own offset.
            var pen = Vector2.Zero;
            for (; i < infos.Length && infos[i].Cluster == cluster.Start; i++)
            {
                glyphs.Add((ushort)infos[i].Codepoint);
                offsets.Add((pen + new Vector2(positions[i].XOffset, -positions[i].YOffset)) * scale);
                pen += new Vector2(positions[i].XAdvance, -positions[i].YAdvance);
            }
            cluster.GlyphCount = glyphs.Count - cluster.FirstGlyph;
            cluster.Advance = pen.X * scale;
            // Reads the glyph count and the advance, so both must be set before.
            cluster.IsMissing = IsMissing(cluster);
            clusters.Add(cluster);
        }
        // HarfBuzz returns right-to-left glyphs in visual order, so clusters starting at 7, 6, 5
        // become 5, 6, 7. The glyphs needn't move, because clusters refer to them by index.
        if (run.Level % 2 == 1)
            clusters.Reverse(firstCluster, clusters.Count - firstCluster);
        CompleteClusters(firstCluster, run.Span, end);
    }

    /// <summary>Control and joining characters have no glyph either, but they are meant to be invisible.</summary>
    bool IsMissing(in TextCluster cluster)
    {
        // Accents follow their letter, and the glyphs of right-to-left text are in visual order.
        var letter = cluster.Level % 2 == 0 ? cluster.FirstGlyph : cluster.FirstGlyph + cluster.GlyphCount - 1;
        // Glyph 0 is what a font gives for a character it doesn't have.
        return glyphs[letter] == 0 && cluster.Advance > 0
            && CharUnicodeInfo.GetUnicodeCategory(Text, cluster.Start) is not (UnicodeCategory.Control or UnicodeCategory.Format);
    }

    /// <summary>Sets what depends on the order of the clusters in the text.</summary>
    void CompleteClusters(int first, int span, int end)
    {
        // The elements are changed in place through this view, so nothing may be added to the list
        // meanwhile.
        var added = CollectionsMarshal.AsSpan(clusters)[first..];
        for (var i = 0; i < added.Length; i++)
        {
            ref var cluster = ref added[i];
            // A ligature of three letters at 3 yields a single cluster. The next one starts at 6,
            // so it ends at 6.
            cluster.End = i + 1 < added.Length ? added[i + 1].Start : end;
            // A run can cross spans that share font, scale and slant. A ligature across their
            // border belongs to the span of its first character.
            while (span + 1 < spans.Count && spans[span + 1].Start <= cluster.Start)
                span++;
            cluster.Span = span;
            cluster.Kind = LineBreakRules.IsSpace(Text[cluster.Start]) ? TextClusterKind.Space : TextClusterKind.Letters;
            cluster.MayBreakAfter = LineBreakRules.IsAllowed(Text, cluster.End);
        }
    }

    /// <summary>Characters that are shaped together, because they have the same font, size, script and direction.</summary>
    readonly record struct Run(int Start, int Span, FontFace Face, Script Script, byte Level)
    {
        /// <summary>
        /// Spans that look alike to the shaper stay together, so that ligatures and kerning work
        /// across their border. Common script fits any other: in "abc, def" the comma and the space
        /// don't end the run.
        /// </summary>
        public bool Continues(Run previous, List<TextSpan> spans) =>
            Face == previous.Face && Level == previous.Level
            && (Span == previous.Span || spans[Span].Scale == spans[previous.Span].Scale && spans[Span].Italic == spans[previous.Span].Italic)
            && (Script == previous.Script || Script == Script.Common || previous.Script == Script.Common);
    }
}
