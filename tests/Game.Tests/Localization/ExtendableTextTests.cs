namespace Brindlefog.Tests;

public sealed class ExtendableTextTests : IDisposable
{
    readonly TestStage stage = new(640, 360);

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("No line.", "No line.")]
    [InlineData("Read <u>this</u>.", "Read <u>this</u>.")]
    [InlineData("<u>One</u> and <u>two</u>", "<u>One</u> and two")]
    [InlineData("Never <u>closed", "Never closed")]
    [InlineData("</u>Backwards<u>", "Backwards")]
    public void A_text_has_one_line_below_it(string text, string shown)
    {
        var label = stage.Show(new ExtendableText(FontStyle.Description) { Children = [new UnderlineSupport()] });
        label.Text = text;
        Assert.Equal(shown, label.Text);
    }

    [Fact]
    public void Whoever_stands_in_a_text_changes_it_and_follows_its_letters_until_he_leaves()
    {
        var (shout, label) = (new Shout(), new ExtendableText(FontStyle.Description) { Text = "boo" });
        stage.Show(label);
        label.Add(shout);
        stage.Step(3);
        Assert.Equal(("BOO", "boo"), (label.Text, Assert.Single(shout.Heard)));
        label.SetLocalizationKey(LC.POPUP_BUTTON_OK);
        stage.Step(3);
        Assert.Equal(["boo", "OK"], shout.Heard);
        label.Text = "hush";
        shout.Destroy();
        stage.Step(2);
        Assert.Equal("hush", label.Text);
    }

    sealed class Shout : TextExtension
    {
        public List<string> Heard { get; } = [];

        public override string OnBeforeChangedText(ExtendableText text, string original) => original.ToUpperInvariant();

        public override void OnAfterRebuiltText(ExtendableText text, string original) => Heard.Add(original);
    }
}
