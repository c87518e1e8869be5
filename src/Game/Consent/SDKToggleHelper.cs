/*
 * Shows the name of a service next to its switch. The two are bound in both directions: a flip
 * writes IsOn in the view model, and a change of IsOn moves the switch. Setup applies what is
 * fixed for a service, namely its text, color and whether the switch can be used.
 */
namespace Brindlefog;

/// <summary>A third-party service with its switch.</summary>
public sealed class SDKToggleHelper : View<SDKToggleHelper.VM>
{
    readonly ToggleSwitch toggle;
    readonly DynamicFont label;

    public SDKToggleHelper()
    {
        Height = 88;
        Padding = new(22, 8, 14, 8);
        Add(new Row(16)
        {
            Children =
            [
                (label = new DynamicFont(FontStyle.Description) { Grow = 1, Shrinks = true, Wrap = false }),
                (toggle = new ToggleSwitch(changed: isOn => ViewModel.IsOn = isOn) { LayoutScale = .84f }),
            ],
        });
        Observe(vm => toggle.IsOn = vm.IsOn);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        // The key follows the name in the enum: GoogleFirebase becomes
        // consent_service_googlefirebase. Renaming a value therefore needs a new key, too.
        label.SetLocalizationKey($"consent_service_{viewModel.Identifier}".ToLowerInvariant());
        // A highlight wins over the grey of a necessary service.
        label.Color = viewModel.IsHighlighted ? Palette.Warning : viewModel.IsNecessary ? Palette.DisabledText : null;
        toggle.IsEnabled = !viewModel.IsNecessary;
    }

    protected override void OnDraw(DrawContext context) =>
        context.Canvas.DrawOutlinedBox(3, 3, Size.X - 6, Size.Y - 6, 18, Palette.Ground.MultiplyAlpha(context.Alpha));

    public sealed class VM(SDKIdentifier identifier) : ViewModel
    {
        public SDKIdentifier Identifier => identifier;

        /// <summary>Necessary services can't be refused.</summary>
        public bool IsNecessary => SDKConsentService.SDKIdentifiersIsNecessaryDictionary[identifier];

        public bool IsHighlighted { get; init; }

        public bool IsOn { get; set => setProperty(ref field, value); }
    }
}
