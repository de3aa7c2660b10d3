/*
 * Turns object graphs into one short text key, so equal input gives an equal key. Of feeds the
 * parts into a single running SHA-256, so their order counts. Add writes simple values as bytes
 * and hands other objects to AddFields, which calls Add for each field. Nothing remembers visited
 * objects, so the graph must not contain cycles.
 */
using System.Collections;
using System.Numerics;
using System.Reflection;
using System.Security.Cryptography;

namespace ArtTool.Models;

/// <summary>
/// A hash of everything that decides what a drawing looks like: every number in a model, its materials and its stage,
/// and the code that draws. Functions can't be hashed themselves, so their results at some hundred places are.
/// </summary>
sealed class Signature : IDisposable
{
    const int Places = 512;
    readonly IncrementalHash hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);

    public static string Of(params ReadOnlySpan<object> parts)
    {
        using var own = new Signature();
        // This id differs between builds of changed code, so a change to the drawing code changes
        // the key too.
        own.Add(typeof(Signature).Module.ModuleVersionId.ToByteArray());
        foreach (var part in parts)
            own.Add(part);
        return Convert.ToHexString(own.hash.GetHashAndReset())[..32];
    }

    public void Dispose() => hash.Dispose();

    void Add(object? value)
    {
        // Order matters: strings and byte arrays are also IEnumerable, so their cases must come
        // first. A primitive needs its own case, because its only instance field is the same
        // primitive again.
        switch (value)
        {
            case null:
                hash.AppendData([0]);
                break;
            case byte[] bytes:
                hash.AppendData(bytes);
                break;
            case float number:
                hash.AppendData(BitConverter.GetBytes(number));
                break;
            case int number:
                hash.AppendData(BitConverter.GetBytes(number));
                break;
            case bool flag:
                hash.AppendData([flag ? (byte)1 : (byte)2]);
                break;
            case string text:
                hash.AppendData(System.Text.Encoding.UTF8.GetBytes(text));
                break;
            case V lanes:
                for (var i = 0; i < Simd.Lanes; i++)
                    Add(lanes[i]);
                break;
            case Func<V3, V> swell:
                foreach (var at in Scattered())
                    Add(swell(new V3(at)));
                break;
            case ColorPattern pattern:
                foreach (var at in Scattered())
                    Add(pattern(new(.5f, .4f, .3f), at, Vector3.Normalize(new(at.Y, at.Z, at.X + .01f))));
                break;
            case IEnumerable all:
                var count = 0;
                foreach (var part in all)
                {
                    Add(part);
                    count++;
                }
                // The count marks where a list ends: [[1],[2,3]] adds 1 1 2 3 2 2, but [[1,2],[3]]
                // adds 1 2 2 3 1 2.
                Add(count);
                break;
            default:
                AddFields(value);
                break;
        }
    }

    void AddFields(object value)
    {
        Add(value.GetType().FullName);
        // GetFields leaves out private fields of base types, hence the walk upwards. DeclaredOnly
        // keeps inherited fields such as Radius from being added twice.
        for (
            var type = value.GetType();
            type != null && type != typeof(object) && type != typeof(ValueType);
            type = type.BaseType
        )
            foreach (
                var field in type.GetFields(
                    BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly
                )
            )
                Add(field.GetValue(value));
    }

    static IEnumerable<Vector3> Scattered()
    {
        // The factor cycles through 2, 4, 6 and 8, so functions are sampled both near the origin
        // and farther out.
        for (var i = 0; i < Places; i++)
            yield return (
                new Vector3(Paint.Noise.Cell(i, 1), Paint.Noise.Cell(i, 2), Paint.Noise.Cell(i, 3)) - new Vector3(.5f)
            )
                * (i % 4 + 1)
                * 2;
    }
}
