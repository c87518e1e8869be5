namespace Brindlefog;

/// <summary>A free portal now and then for watching an advertisement.</summary>
public interface IPortalAds : IPropertyNotifier
{
    bool HasFreePortalUse { get; }

    /// <summary>Seconds until the next one.</summary>
    double NextFreePortalUseRemainingDuration { get; }

    /// <summary>Shows one; calls back when it was watched to its end.</summary>
    void Watch(Action watched);

    void UseFreePortal();
}
