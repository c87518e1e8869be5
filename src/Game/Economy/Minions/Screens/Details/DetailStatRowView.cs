namespace Brindlefog;

/// <summary>A value that has no upgrade button of its own: its name, the current value, and the next one if it differs.</summary>
public sealed class DetailStatRowView : View<DetailStatRowView.VM>
{
    readonly DynamicFont label;
    readonly DynamicFont valueText;
    readonly Row line;
    readonly Column lines;

    /// <summary>For a value of a skill: the name is above the value.</summary>
    public DetailStatRowView()
    {
        label = new DynamicFont(FontStyle.DescriptionLight) { FontSize = Metrics.MinTextSize, Wrap = false };
        valueText = new DynamicFont(FontStyle.Value) { FontSize = 28 };
        lines = new Column(-4) { Align = Alignment.Start, Children = [label, valueText] };
        line = new Row(8) { Children = [lines] };
        Children = [line];
    }

    /// <summary>For a value on its own plate.</summary>
    public DetailStatRowView(string icon)
    {
        label = new DynamicFont(FontStyle.DescriptionLight) { FontSize = 28, Shrinks = true, Horizontal = HorizontalAlignment.Left };
        valueText = new DynamicFont(FontStyle.Value) { FontSize = 36 };
        lines = new Column(-8) { Grow = 1, Align = Alignment.Start, Children = [label] };
        line = new Row(8) { Padding = new(10, 0, 16, 0), Children = [new Icon(icon, 54), lines, valueText] };
        Children = [new Plate(4) { Height = 76, Children = [line] }];
    }

    /// <summary>Only for the value of a skill: puts it beside its name instead of below.</summary>
    public bool IsInLine
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            (value ? (Node)line : lines).Add(valueText);
        }
    }

    /// <summary>Only for a value on its own plate: puts it below its name instead of beside.</summary>
    public bool IsNarrow
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            (label.FontSize, valueText.FontSize) = value ? (26, 30) : (28, 36);
            (value ? lines : (Node)line).Add(valueText);
        }
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        label.SetLocalizationKey(viewModel.LabelText);
        valueText.Text = viewModel.ValueText;
    }

    public sealed class VM(ISkillStatDescription description, bool hasNext = true) : ViewModel
    {
        /// <summary>A localization key.</summary>
        public string LabelText => description.Name;

        // The second ">" is shown, as an arrow.
        public string ValueText => hasNext && description.NextValue is { Length: > 0 } next && next != description.Value
            ? $"{description.Value} <color=#FFE56A>> {next}"
            : description.Value;
    }
}
