using System.Runtime.CompilerServices;

namespace Brindlefog.Framework;

/// <summary>
/// A view for one type of view model. It resumes its view model when it is shown and pauses it when it is hidden, but never disposes it.
/// <code>
/// Observe(vm => price.Text = vm.Price);
/// </code>
/// </summary>
public abstract class View<VM> : View, IDynamicScrollListEntry<VM> where VM : ViewModel
{
    readonly Dictionary<string, Action<VM>> observersByProperty = [];
    Action<VM>? updateAll;
    VM? viewModel;
    bool isShowRequested;

    /// <summary>Throws before the first <see cref="Setup"/>.</summary>
    public VM ViewModel => viewModel ?? throw new InvalidOperationException($"{Name} has no view model yet. Call Setup first.");

    /// <summary>Handlers for changes of the current view model, by property name.</summary>
    public PropertyBinding Binding { get; } = new();

    public sealed override ViewModel? BoundTo => viewModel;

    protected sealed override bool AnimateTransition => viewModel?.AnimateTransition ?? true;

    /// <summary>Shows this view model from now on. Rows and popups are set up repeatedly, even with the same view model.</summary>
    public virtual void Setup(VM viewModel)
    {
        if (viewModel is null)
            throw new ArgumentNullException(nameof(viewModel), $"VM of type {typeof(VM)} is null");
        if (this.viewModel != viewModel)
        {
            // A destroyed view must stop listening at once, not only when it leaves the tree at the end of the frame.
            if (this.viewModel is null)
                Lifetime.Register(() => Binding.Free(this.viewModel));
            Binding.Free(this.viewModel);
            this.viewModel = viewModel;
            Binding.Bind(viewModel);
        }
        updateAll?.Invoke(viewModel);
    }

    /// <summary>
    /// If the view model throws, this is logged and the view is shown all the same. If it hides the view while it resumes, the view never
    /// appears.
    /// </summary>
    public override void Show()
    {
        isShowRequested = true;
        if (Visibility != VisibilityState.Visible && viewModel is not null)
            SafeInvoker.Run(viewModel.Resume, Name);
        if (isShowRequested)
            base.Show();
    }

    public override void Hide()
    {
        isShowRequested = false;
        if (viewModel is not null)
            SafeInvoker.Run(viewModel.Pause, Name);
        base.Hide();
    }

    internal sealed override void Bind(ViewModel viewModel) => Setup((VM)viewModel);

    /// <summary>
    /// Runs the lambda at every <see cref="Setup"/> and whenever a property that it reads changes. Call this in the constructor.
    /// </summary>
    protected void Observe(Action<VM> update, [CallerArgumentExpression(nameof(update))] string lambda = "")
    {
        updateAll += update;
        foreach (var property in AccessedProperties.Of(typeof(VM), lambda))
        {
            var combined = observersByProperty[property] = observersByProperty.GetValueOrDefault(property) + update;
            Binding.Register(property, () => combined(ViewModel));
        }
    }
}
