namespace Brindlefog.Framework;

/// <summary>
/// Names the view that shows a view model, and how. View models that name the same one share it.
/// <code>
/// [VMView&lt;CouponUI&gt;(IsOverlay = true)]
/// public sealed class VM(Coupons coupons, IViews views) : ViewModel
/// </code>
/// </summary>
public sealed class VMViewAttribute<TView> : VMViewAttribute where TView : View, new()
{
    public override Type ViewType => typeof(TView);

    internal override View CreateView() => new TView();
}
