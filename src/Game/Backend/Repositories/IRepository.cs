/*
 * Lets callers search and change records by predicate or value; FileRepository implements it and
 * adds loading and saving.
 */
namespace Brindlefog;

public interface IRepository<T>
{
    bool IsAvailable { get; }

    T? First(Predicate<T> filter);

    IEnumerable<T> All(Predicate<T> filter);

    void Add(T record);

    void Add(IEnumerable<T> records);

    void Remove(T record);

    void Remove(IEnumerable<T> records);

    void Clear();
}
