namespace Brindlefog.Framework;

/// <summary>
/// Sets the view that shows a view model. View models with the same view type reuse each other's views.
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
