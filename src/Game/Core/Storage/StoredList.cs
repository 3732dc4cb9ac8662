namespace Kestova.Game.Core;

/// <summary>A list of records that the profile keeps as a JSON array.</summary>
public static class StoredList
{
    /// <summary>A list that can't be read is logged, moved to a spare key and counts as empty.</summary>
    public static List<T> Read<T>(string key)
    {
        var text = DataStorage.GetString(key, deviceSpecific: false, "");
        if (text.Length == 0) return [];
        var list = DataStorage.ReadRecord<List<T>>(text, JsonUtil.SerializerMode.Default);
        if (list is not null) return list.FindAll(static record => record is not null);
        DataStorage.SetString($"{key}.damaged", text, deviceSpecific: true);
        Write<T>(key, []);
        return [];
    }

    /// <summary>An empty list is stored too, so that a restored cloud save replaces a longer one.</summary>
    public static void Write<T>(string key, List<T> records)
    {
        DataStorage.SetString(key, JsonUtil.Serialize(records, JsonUtil.SerializerMode.Default), deviceSpecific: false);
        DataStorage.Save(false);
    }
}
