/*
 * Fills an info panel with a trap's picture and description; the content is built by a static
 * method because it is an argument of the base constructor, where no instance exists yet.
 */
namespace Brindlefog;

/// <summary>The name and the description of a trap.</summary>
sealed class TrapInfoView(ITrap trap, Action close) : InfoPanel(TrapConfig.LocalizeTrapName(trap.Name), CreateContent(trap), close, width: 640)
{
    static Row CreateContent(ITrap trap) => new(26)
    {
        Children =
        [
            new Plate { Size = new(198), Children = [new Image(TrapArt.NameOf(trap.ID)) { Size = new(160) }] },
            new DynamicFont(FontStyle.Description) { Text = TrapConfig.LocalizeTrapDescription(trap.Description), Grow = 1 },
        ],
    };
}
