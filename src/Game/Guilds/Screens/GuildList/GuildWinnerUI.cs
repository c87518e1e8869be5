/*
 * Shows a leading guild as a banner with its emblem and colour, a name plate and a medal. It
 * shares the view model of the list's signs, so a click opens the same details.
 */
namespace Brindlefog;

/// <summary>The banner of one of the first three guilds.</summary>
sealed class GuildWinnerUI : View<GuildEntryUI.VM>
{
    readonly GuildBanner banner = new() { Size = new(228, 365), EmblemSize = 150 };
    readonly Image medal = new() { Size = new(104) };
    readonly DynamicFont name = new(FontStyle.Title3)
    {
        FontSize = 34, Color = Palette.Text, Markup = false, Shrinks = true, Size = new(212, 50), Horizontal = HorizontalAlignment.Center,
    };

    public GuildWinnerUI()
    {
        Size = new(228, 470);
        // All are centred on the width of 228; the plate is 8 wider and sticks out by 4 on each
        // side.
        Children = [banner.At(0, 0), new Plate { Size = new(236, 58) }.At(-4, 202), name.At(8, 206), medal.At(62, 270)];
        Pointer.Click = _ => ViewModel.ShowDetails();
        Pointer.Cursor = PointerCursor.Hand;
    }

    public override void Setup(GuildEntryUI.VM viewModel)
    {
        base.Setup(viewModel);
        banner.Show(viewModel.Emblem, viewModel.Color);
        // Medals are looked up by a place counted from 1, so Place 0 asks for 1.
        medal.Picture = Medals.Find(viewModel.Place + 1);
        name.Text = viewModel.NameText;
    }
}
