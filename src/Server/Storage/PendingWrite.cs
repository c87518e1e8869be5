namespace Brindlefog.Server;

sealed class PendingWrite<T>(Func<Connection, T> work) : IWrite
{
    readonly TaskCompletionSource<T> answer = new(TaskCreationOptions.RunContinuationsAsynchronously);
    T? result;
    Exception? failure;

    public Task<T> Result => answer.Task;

    public void Run(Connection db)
    {
        failure = null;
        db.Execute($"SAVEPOINT one");
        try
        {
            result = work(db);
        }
        catch (Exception exception) when (!DatabaseCorruption.IsCorruptionError(exception))
        {
            failure = exception;
            db.Execute($"ROLLBACK TO one");
        }
        db.Execute($"RELEASE one");
    }

    public void Complete()
    {
        if (failure is null)
            answer.SetResult(result!);
        else
            answer.SetException(failure);
    }

    public void Fail(Exception exception) => answer.SetException(failure ?? exception);
}
