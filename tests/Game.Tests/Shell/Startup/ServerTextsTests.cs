/*
 * Swaps the server's text files, first for a broken one and then for an incomplete one, and checks
 * through Localizer which texts win.
 */
namespace Brindlefog.Tests;

[Collection(TextsFixture.Name)]
public sealed class ServerTextsTests : IDisposable
{
    readonly TestSession game = new();

    public void Dispose() => game.Dispose();

    /// <summary>A server whose texts are broken when it starts offers none.</summary>
    [Fact]
    public void Missing_or_broken_texts_of_the_server_are_replaced_by_those_of_the_game()
    {
        var own = LocalizationLoader.LoadOffline();
        // The comma between the two pairs is missing, so this is not valid JSON.
        game.WriteContent("texts/de.json", "{\"map_label_shop\": \"Laden\" \"map_label_reset\": \"\"}");
        game.Play();
        Assert.Equal(own["en", LC.MAP_LABEL_SHOP], Localizer.L(LC.MAP_LABEL_SHOP));

        game.WriteContent("texts/de.json", "{}");
        game.WriteContent("texts/en.json", "{\"map_label_shop\": \"Stall\"}");
        game.UI.ViewModel.RestartGame();
        game.WaitUntilPlaying();
        // Only the shop label is in the new en.json, so the reset label falls back.
        Assert.Equal(("Stall", own["en", LC.MAP_LABEL_RESET]), (Localizer.L(LC.MAP_LABEL_SHOP), Localizer.L(LC.MAP_LABEL_RESET)));
    }
}
