namespace Brindlefog.Framework;

/// <summary>Disposed together with the model that owns it.</summary>
interface IOwned
{
    void Dispose();
}
