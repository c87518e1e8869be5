/*
 * Starts a home game, then reopens it as the first start on a friend's server, and checks that the
 * answer to the unknown-account popup decides whether the gold comes along, while the language
 * survives either answer.
 */
namespace Brindlefog.Tests;

[Collection(TextsFixture.Name)]
public sealed class FriendServerTests : IDisposable
{
    readonly TestSession game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void On_the_server_of_a_friend_the_player_can_choose_to_continue_with_the_save_from_home(int button, bool isBrought)
    {
        game.Play();
        game.Session.Features.Currencies.Gold = 777;
        game.Stage.Run(game.Session.Save());
        game.Initializer.RememberLanguage("fr");

        (game.IsOnFriendServer, game.HasOwnServer) = (true, false);
        // The flags above count only from here, because Open reads them when it builds the
        // dependencies.
        game.Reopen();
        game.WaitUntil(() => game.Popup is not null);
        Assert.Equal(Localizer.L(LC.POPUP_TITLE_ACCOUNT_UNKNOWN), game.Popup!.ViewModel.TitleText);
        game.Answer(button);
        game.WaitUntilPlaying();
        Assert.Equal(isBrought, game.Session.Features.Currencies.Gold == 777);
        Assert.Equal("fr", game.Initializer.SaveData!.Settings.Language);
    }
}
