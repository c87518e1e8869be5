/*
 * Checks how extensions that are added to a label as children rewrite its text. One test uses
 * UnderlineSupport, the other a small extension that turns text into capitals and records its
 * notifications. An extension receives the original text both before the change and after the
 * rebuild.
 */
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
    public void Only_the_first_underlined_part_of_a_text_stays_underlined(string text, string expected)
    {
        var label = stage.Show(new ExtendableText(FontStyle.Description) { Children = [new UnderlineSupport()] });
        label.Text = text;
        Assert.Equal(expected, label.Text);
    }

    [Fact]
    public void An_extension_changes_the_text_and_is_notified_of_it_until_it_is_destroyed()
    {
        var (extension, label) = (new UpperCaseExtension(), new ExtendableText(FontStyle.Description) { Text = "boo" });
        stage.Show(label);
        // Added after the label is on the stage, so a text that was already set has to be
        // processed again.
        label.Add(extension);
        stage.Step(3);
        Assert.Equal(("BOO", "boo"), (label.Text, Assert.Single(extension.Notifications)));
        label.SetLocalizationKey(LC.POPUP_BUTTON_OK);
        stage.Step(3);
        Assert.Equal(["boo", "OK"], extension.Notifications);
        label.Text = "hush";
        // Destroyed before the next step, so the new text must appear without capitals.
        extension.Destroy();
        stage.Step(2);
        Assert.Equal("hush", label.Text);
    }

    sealed class UpperCaseExtension : TextExtension
    {
        public List<string> Notifications { get; } = [];

        public override string OnBeforeChangedText(ExtendableText text, string original) => original.ToUpperInvariant();

        /// <summary>
        /// Records the original text, which is why the test expects "boo" here while the label
        /// reads "BOO".
        /// </summary>
        public override void OnAfterRebuiltText(ExtendableText text, string original) => Notifications.Add(original);
    }
}
