namespace Brindlefog.Framework;

/// <inheritdoc cref="VMViewAttribute{TView}"/>
[AttributeUsage(AttributeTargets.Class)]
public abstract class VMViewAttribute : Attribute
{
    public abstract Type ViewType { get; }

    /// <summary>Whether the view is shown above the current screen without hiding it.</summary>
    public bool IsOverlay { get; init; }

    /// <summary>Whether the view is destroyed when it is hidden. Otherwise it is kept and reused.</summary>
    public bool DestroyOnHide { get; init; }

    internal abstract View CreateView();
}
