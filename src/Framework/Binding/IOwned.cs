namespace Brindlefog.Framework;

/// <summary>What ends with the model that it belongs to.</summary>
interface IOwned
{
    void Dispose();
}
