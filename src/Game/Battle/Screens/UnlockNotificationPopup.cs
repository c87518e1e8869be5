namespace Brindlefog;

/// <summary>Beside the result of a fight: what it has opened, and the way there.</summary>
public sealed class UnlockNotificationPopup : View<UnlockNotificationPopup.VM>
{
    /// <param name="picture">Of what has opened.</param>
    /// <param name="description">A key of the texts.</param>
    /// <param name="showMe">Goes there.</param>
    public sealed class VM(string picture, string description, Action showMe) : ViewModel
    {
        /// <summary>Before the player goes there.</summary>
        public event Action? OnPreShowMeAction;

        public string Picture => picture;

        public string Description => description;

        public void ShowMe()
        {
            OnPreShowMeAction?.Invoke();
            showMe();
        }
    }
}
