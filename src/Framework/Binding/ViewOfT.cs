using System.Runtime.CompilerServices;

namespace Brindlefog.Framework;

/// <summary>
/// A view of one kind of view model. It resumes its view model when it is shown and pauses it when it is hidden; it never
/// disposes it.
/// <code>
/// Follow(vm => price.Text = vm.Price);
/// </code>
/// </summary>
public abstract class View<VM> : View, IDynamicScrollListEntry<VM> where VM : ViewModel
{
    readonly Dictionary<string, Action<VM>> followed = [];
    Action<VM>? all;
    VM? viewModel;
    bool isComing;

    /// <summary>The view model that is shown. To be asked for after <see cref="Setup"/>.</summary>
    public VM ViewModel => viewModel ?? throw new InvalidOperationException($"{Name} was not set up with a view model.");

    /// <summary>Handlers by property name for changes of the view model, whichever it is.</summary>
    public PropertyBinding Binding { get; } = new();

    public sealed override ViewModel? BoundTo => viewModel;

    protected sealed override bool AnimateTransition => viewModel?.AnimateTransition ?? true;

    /// <summary>Shows this view model from now on. Rows and popups are set up again and again, also with the same one.</summary>
    public virtual void Setup(VM viewModel)
    {
        if (viewModel is null)
            throw new ArgumentNullException(nameof(viewModel), $"VM of type {typeof(VM)} is null");
        if (this.viewModel != viewModel)
        {
            // A view that is gone must not hear of anything, although its end is only carried out after this frame.
            if (this.viewModel is null)
                Lifetime.Register(() => Binding.Free(this.viewModel));
            Binding.Free(this.viewModel);
            this.viewModel = viewModel;
            Binding.Bind(viewModel);
        }
        all?.Invoke(viewModel);
    }

    /// <summary>
    /// A view model that fails on the way in or out keeps no screen from coming, and none in the player's way. One that leaves as soon
    /// as it comes isn't seen.
    /// </summary>
    public override void Show()
    {
        isComing = true;
        if (Visibility != VisibilityState.Visible && viewModel is not null)
            Guard.Run(viewModel.Resume, Name);
        if (isComing)
            base.Show();
    }

    public override void Hide()
    {
        isComing = false;
        if (viewModel is not null)
            Guard.Run(viewModel.Pause, Name);
        base.Hide();
    }

    internal sealed override void Bind(ViewModel viewModel) => Setup((VM)viewModel);

    /// <summary>
    /// Shows what the lambda reads of the view model: at every <see cref="Setup"/> and whenever one of those properties changes.
    /// To be called in the constructor.
    /// </summary>
    protected void Follow(Action<VM> show, [CallerArgumentExpression(nameof(show))] string read = "")
    {
        all += show;
        foreach (var property in ReadProperties.Of(typeof(VM), read))
        {
            var together = followed[property] = followed.GetValueOrDefault(property) + show;
            Binding.Register(property, () => together(ViewModel));
        }
    }
}
