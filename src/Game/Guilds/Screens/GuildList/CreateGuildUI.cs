/*
 * Connects the name field and the create button to the form that GuildFormPopup provides; each
 * Setup empties the texts and starts a new emblem.
 */
namespace Brindlefog;

public sealed partial class CreateGuildUI : GuildFormPopup<CreateGuildUI.VM>
{
    readonly TextField guildName;
    readonly TextButton createButton;

    /// <summary>
    /// Creates the controls first, because both the base constructor and the fields need the same
    /// instances.
    /// </summary>
    public CreateGuildUI() : this(new TextField(GuildName.MaxLength), new TextButton(ButtonColor.Gold, LC.GUILD_CREATE) { Size = new(300, 134), TextSize = 50 })
    {
    }

    CreateGuildUI(TextField guildName, TextButton createButton) : base(LC.GUILD_CREATE_TITLE, guildName, createButton)
    {
        (this.guildName, this.createButton) = (guildName, createButton);
        guildName.Placeholder = Localizer.L(LC.GUILD_NAME_PLACEHOLDER);
        // Names can't contain spaces, but most players type some.
        guildName.Changed = typed => guildName.SetWithoutNotify(typed.Replace(' ', '_'));
        createButton.Clicked = () => ViewModel.CreateGuild(guildName.Text, Description.Text, Editor.ViewModel.Emblem);
        Observe(vm => createButton.IsTooExpensive = vm.IsTooExpensive);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        createButton.Price = viewModel.CostText;
        guildName.SetWithoutNotify("");
        Description.SetWithoutNotify("");
        // A new editor without an initial emblem starts with a random one, so nothing is left of
        // an earlier form.
        Editor.Setup(viewModel.CreateEmblemEditor());
    }
}
