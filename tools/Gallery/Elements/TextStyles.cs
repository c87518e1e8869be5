/*
 * Writes one row for each font style: its name, a sample in the normal font, and a Japanese sample
 * with the same style from the Japanese fonts. Rows are placed by hand on a sheet, at a height
 * computed from the value of the style.
 */
namespace Gallery;

/// <summary>All text styles, with letters from every language of the game and with the Japanese font.</summary>
sealed class TextStyles() : Entry("Elements")
{
    const float Top = 40;
    const float Step = 73;

    public override Node Create()
    {
        var sheet = new Sheet();
        var japaneseFonts = FontSelector.GetPallet(SystemLanguage.Japanese);
        foreach (var style in Enum.GetValues<FontStyle>())
        {
            // The value of the style is the row, so value 3 gives 40 + 73 * 3 = 259. Gaps in the
            // values would leave empty rows. The paper below is put first so that it lies behind
            // the text.
            var top = Top + Step * (int)style;
            // This dark style is only readable on paper.
            if (style == FontStyle.DescriptionDarkBlue)
                sheet.Put(400, top - 8, new Paper { Size = new(1480, 64) });
            sheet.Write(40, top + 38, style.ToString(), 24, centered: false);
            var text = new DynamicFont(style);
            text.SetLocalizedText("Grün, żółw, příšera, ılık: 12,350 <sprite name=gold>");
            sheet.Put(420, top, text);
            sheet.Put(1540, top, new Label("霧の谷の仲間", FontSelector.GetStyleSetting(style, japaneseFonts)));
        }
        return new Node { PinnedTo = Anchors.Fill, Children = [new NightSky(), sheet] };
    }

    /// <summary>
    /// Fills its own size with the light text colour, as a background for dark letters.
    /// </summary>
    sealed class Paper : Node
    {
        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawRoundRect(SKRect.Create(Size.X, Size.Y), 20, 20, Paints.Fill(Palette.Text));
    }
}
