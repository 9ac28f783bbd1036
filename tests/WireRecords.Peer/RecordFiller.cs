/*
 * Fills the writable properties of a record by reflection, so that one filler serves unrelated
 * record types. FillFields walks the properties and ValueFor makes a value for each type, calling
 * FillFields again for a record within a record. Everything draws from one seeded Random, so the
 * order of the draws decides the values, and an added draw changes whatever comes after it.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace WireRecords.Peer;

/// <summary>Fills records of either making with random values: every field that a record has, or a random choice of them.</summary>
public sealed class RecordFiller(int seed, double share = 1, int maxItems = 4, int maxDepth = 5)
{
    /// <summary>
    /// Signs that JSON must escape, and letters of one to four bytes in UTF-8. The last piece has
    /// 44 bytes, so three of them make 132, past the 127 that one byte of a varint can tell.
    /// </summary>
    private static readonly string[] pieces = ["a", "Z", "7", " ", "\"", "\\", "\n", "\u0001", "é", "א", "中", "🎲", "long enough to need a second byte of length "];

    private readonly Random random = new(seed);

    public T Fill<T>(T record) where T : notnull
    {
        FillFields(record, 1);
        return record;
    }

    private void FillFields(object record, int depth)
    {
        // NextDouble stays below 1, so a share of 1 takes every field. A null from ValueFor leaves
        // the property unset.
        foreach (var property in record.GetType().GetProperties().Where(property => property.CanWrite))
            if (random.NextDouble() < share && ValueFor(property.PropertyType, depth) is { } value)
                property.SetValue(record, value);
    }

    private object? ValueFor(Type type, int depth)
    {
        if (type == typeof(bool))
            return random.Next(2) == 1;
        if (type == typeof(sbyte))
            return (sbyte)random.Next();
        if (type == typeof(short))
            return (short)random.Next();
        if (type == typeof(int))
            return (int)RandomInteger();
        if (type == typeof(long))
            return RandomInteger();
        // The mask clears the sign and the lowest bit of the exponent. The exponent can then never
        // be all ones, which rules out NaN and the infinities.
        if (type == typeof(double))
            return random.Next(4) == 0 ? random.Next(100) : BitConverter.Int64BitsToDouble(random.NextInt64() & 0x7FEF_FFFF_FFFF_FFFF);
        if (type == typeof(string))
            return string.Concat(Enumerable.Range(0, random.Next(6)).Select(_ => pieces[random.Next(pieces.Length)]));
        if (type == typeof(byte[]))
            return Enumerable.Range(0, random.Next(200)).Select(_ => (byte)random.Next()).ToArray();
        // One in four may be a number that the enum has no name for.
        if (type.IsEnum)
            return Enum.ToObject(type, random.Next(4) == 0 ? (int)RandomInteger() : random.Next(12));
        // Ends the recursion of records that hold themselves. Only a record within a record adds
        // to the depth, not a list or map, so with a limit of 5 the records at depth 5 get only
        // scalars, texts, bytes and enums.
        if (depth >= maxDepth)
            return null;

        var value = Activator.CreateInstance(type)!;
        if (value is IList list)
            for (var left = random.Next(maxItems + 1); left > 0; left--)
                AddItem(item => list.Add(item), type.GetGenericArguments()[0], depth);
        else if (value is IDictionary map)
            for (var left = random.Next(maxItems + 1); left > 0; left--)
                AddItem(item => map[ValueFor(type.GetGenericArguments()[0], depth)!] = item, type.GetGenericArguments()[1], depth);
        else
            FillFields(value, depth + 1);
        return value;
    }

    private void AddItem(Action<object> add, Type type, int depth)
    {
        if (ValueFor(type, depth) is { } item)
            add(item);
    }

    // Small and large ones alike, of either sign.
    private long RandomInteger() => random.NextInt64(long.MinValue, long.MaxValue) >> random.Next(64);
}
