/*
 * Lets the player edit the guild's motto and emblem, with two buttons that send the same request
 * and take turns depending on whether the emblem was changed.
 */
namespace Brindlefog;

public sealed partial class EditGuildUI : GuildFormPopup<EditGuildUI.VM>
{
    readonly DynamicFont guildName;
    readonly PillowButton purchase;

    /// <summary>
    /// Creates the nodes before the base constructor runs, so that the private constructor can both
    /// pass them on and keep them.
    /// </summary>
    public EditGuildUI() : this(
        new DynamicFont(FontStyle.Title1) { Height = Measures.FieldHeight, Vertical = VerticalAlignment.Middle, Horizontal = HorizontalAlignment.Left, Shrinks = true, Markup = false },
        new PillowButton(PillowColor.Gold, LC.GUILD_EDIT) { Size = new(300, 134), TextSize = 50 },
        new PillowButton(PillowColor.Green, LC.GUILD_SAVE) { Size = new(300, 112), TextSize = 50 })
    {
    }

    EditGuildUI(DynamicFont guildName, PillowButton purchase, PillowButton save) : base(LC.GUILD_EDIT_TITLE, guildName, purchase, save)
    {
        (this.guildName, this.purchase) = (guildName, purchase);
        purchase.Clicked = save.Clicked = () => ViewModel.EditGuild(Description.Text, Editor.ViewModel.Emblem);
        // Each report of the editor leaves one button active: the gold one with the price if the
        // emblem was changed, otherwise the green one.
        Editor.Changed = () => (purchase.Active, save.Active) = (Editor.ViewModel.IsEmblemModified, !Editor.ViewModel.IsEmblemModified);
        Follow(vm => purchase.IsTooDear = vm.IsTooDear);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        guildName.Text = viewModel.Name;
        Description.SetSilently(viewModel.Description);
        purchase.Price = viewModel.CostText;
        Editor.Setup(viewModel.EditEmblem());
    }
}
