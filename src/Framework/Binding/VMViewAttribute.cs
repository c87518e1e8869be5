namespace Brindlefog.Framework;

/// <inheritdoc cref="VMViewAttribute{TView}"/>
[AttributeUsage(AttributeTargets.Class)]
public abstract class VMViewAttribute : Attribute
{
    public abstract Type ViewType { get; }

    /// <summary>Shown above the current screen without hiding it.</summary>
    public bool IsOverlay { get; init; }

    /// <summary>The view is destroyed when it is hidden and made anew the next time.</summary>
    public bool DestroyOnHide { get; init; }

    internal abstract View CreateView();
}
