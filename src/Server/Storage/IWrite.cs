namespace Brindlefog.Server;

/// <summary>A change that waits in the queue, and is committed together with others.</summary>
interface IWrite
{
    /// <summary>Called again if the file had to be replaced before the commit.</summary>
    void Run(Connection db);

    void Complete();

    void Fail(Exception exception);
}
