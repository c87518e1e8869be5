/*
 * Shows one button per behaviour and, below them, the description of the selected one. A click
 * only calls SetBehaviour on the minion; the colours and the text follow when SelectedBehaviourId
 * is reported as changed and ShowSelection runs. The binding lasts from the constructor until
 * OnDestroyed.
 */
namespace Brindlefog;

/// <summary>Lets the player select one of three behaviours for a minion. The choice is saved with the minion.</summary>
sealed class AvatarBehaviourSelector : Column
{
    readonly IBattleAvatar avatar;
    readonly IReadOnlyList<AvatarBehaviour> behaviours;
    readonly TextButton[] buttons;
    readonly DynamicFont description;
    readonly PropertyBinding binding = new();

    public AvatarBehaviourSelector(IBattleAvatar avatar) : base(18)
    {
        this.avatar = avatar;
        behaviours = AvatarBehaviourFactory.GetAllAvatarBehaviours(avatar);
        // In the same order as the behaviours, because ShowSelection uses one index for both.
        buttons = [.. behaviours.Select(behaviour => new TextButton(ButtonColor.Grey, behaviour.TitleKey, () => avatar.SetBehaviour(behaviour))
        {
            Icon = $"behaviour-{behaviour.Id}", TextSize = 28, Height = 100, Grow = 1,
        })];
        Children =
        [
            new Row(8) { Children = buttons },
            (description = new DynamicFont(FontStyle.DescriptionLight) { FontSize = 28, Horizontal = HorizontalAlignment.Center }),
        ];
        // The selection can also change without a click.
        binding.Register(nameof(IBattleAvatar.SelectedBehaviourId), ShowSelection).Bind(avatar);
        ShowSelection();
    }

    protected override void OnDestroyed() => binding.Free(avatar);

    void ShowSelection()
    {
        // FindIndex returns -1 for an id without a behaviour, and Max turns that into 0, the first
        // button. Id 3 gives index 2.
        var selected = Math.Max(0, behaviours.ToList().FindIndex(behaviour => behaviour.Id == avatar.SelectedBehaviourId));
        for (var i = 0; i < buttons.Length; i++)
            buttons[i].Color = i == selected ? ButtonColor.Blue : ButtonColor.Grey;
        description.SetLocalizationKey(behaviours[selected].DescriptionKey);
    }
}
