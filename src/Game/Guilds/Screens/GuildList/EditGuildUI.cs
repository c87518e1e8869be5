/*
 * Offers two buttons for the same action, one with a price and one without. The editor reports
 * each change of the emblem, and that decides which of them is visible.
 */
namespace Brindlefog;

public sealed partial class EditGuildUI : GuildFormPopup<EditGuildUI.VM>
{
    readonly DynamicFont guildName;
    readonly TextButton purchase;

    public EditGuildUI() : this(
        new DynamicFont(FontStyle.Title1)
        {
            Height = Metrics.FieldHeight, Vertical = VerticalAlignment.Middle, Horizontal = HorizontalAlignment.Left, Shrinks = true, Markup = false,
        },
        new TextButton(ButtonColor.Gold, LC.GUILD_EDIT) { Size = new(300, 134), TextSize = 50 },
        new TextButton(ButtonColor.Green, LC.GUILD_SAVE) { Size = new(300, 112), TextSize = 50 })
    {
    }

    EditGuildUI(DynamicFont guildName, TextButton purchase, TextButton save) : base(LC.GUILD_EDIT_TITLE, guildName, purchase, save)
    {
        (this.guildName, this.purchase) = (guildName, purchase);
        // Both can share a handler, because the view model itself compares the emblems to decide
        // whether to charge.
        purchase.Clicked = save.Clicked = () => ViewModel.EditGuild(Description.Text, Editor.ViewModel.Emblem);
        // Exactly one button is active at a time. Going back to the initial emblem brings the free
        // one back.
        Editor.Changed = () => (purchase.Active, save.Active) = (Editor.ViewModel.IsEmblemModified, !Editor.ViewModel.IsEmblemModified);
        Observe(vm => purchase.IsTooExpensive = vm.IsTooExpensive);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        guildName.Text = viewModel.Name;
        Description.SetWithoutNotify(viewModel.Description);
        purchase.Price = viewModel.CostText;
        // Also calls Changed, which sets the buttons for the unmodified emblem.
        Editor.Setup(viewModel.CreateEmblemEditor());
    }
}
