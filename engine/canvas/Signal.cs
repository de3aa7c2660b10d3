using System.Numerics;
namespace Engine;

public class Signal { public void Add(Action a) => throw null!; public void Remove(Action a) => throw null!; public void Clear() => throw null!; public void Raise() => throw null!; }
public class Signal<T> { public void Add(Action<T> a) => throw null!; public void Remove(Action<T> a) => throw null!; public void Clear() => throw null!; public void Raise(T v) => throw null!; }
public class Signal<T, U> { public void Add(Action<T, U> a) => throw null!; public void Remove(Action<T, U> a) => throw null!; public void Clear() => throw null!; public void Raise(T v, U w) => throw null!; }
