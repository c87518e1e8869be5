/*
 * Plays to a balance of 777 gold, reopens the game as a visitor on a friend's server and answers
 * the account question with one of two buttons. Button 1 keeps that balance and button 0 does not,
 * while the remembered language "fr" survives either answer.
 */
namespace Brindlefog.Tests;

[Collection(TextsFixture.Name)]
public sealed class VisitTests : IDisposable
{
    readonly TestSession game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void Who_visits_a_friends_server_may_bring_the_game_from_home(int button, bool isBrought)
    {
        game.Play();
        game.Run.Features.Currencies.Gold = 777;
        game.Stage.Run(game.Run.Save());
        game.Initializer.RememberLanguage("fr");

        (game.IsAtFriends, game.HasOwnServer) = (true, false);
        game.Reopen();
        game.WaitUntil(() => game.Popup is not null);
        Assert.Equal(Localizer.L(LC.POPUP_TITLE_ACCOUNT_UNKNOWN), game.Popup!.ViewModel.TitleText);
        game.Answer(button);
        game.WaitUntilPlaying();
        Assert.Equal(isBrought, game.Run.Features.Currencies.Gold == 777);
        Assert.Equal("fr", game.Initializer.SaveData!.Settings.Language);
    }
}
