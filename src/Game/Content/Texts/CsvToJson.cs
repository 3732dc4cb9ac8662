using System.Text;

namespace Kestova.Game.Content;

/// <summary>Reads and writes CSV tables.</summary>
public static class CsvToJson
{
    /// <summary>
    /// Splits a text into rows of cells; empty lines are none. Cells in quotes may hold anything, with a quote written
    /// as two or after a backslash, and a line break also as \n.
    /// </summary>
    public static List<string[]> ParseCSV(string text, char separator)
    {
        var rows = new List<string[]>();
        var row = new List<string>();
        var cell = new StringBuilder();
        var isQuoted = false;
        for (var at = 0; at < text.Length; at++)
        {
            var (sign, next) = (text[at], at + 1 < text.Length ? text[at + 1] : default);
            switch (isQuoted, sign)
            {
                case (true, '\\' or '"') when next == '"':
                    cell.Append('"');
                    at++;
                    break;
                case (true, '\\') when next == 'n':
                    cell.Append('\n');
                    at++;
                    break;
                case (true, '"'):
                    EndCell();
                    isQuoted = false;
                    if (next == separator) at++;
                    break;
                case (false, '\r' or '\n'):
                    EndRow();
                    break;
                case (false, '"'):
                    isQuoted = true;
                    break;
                case (false, _) when sign == separator:
                    EndCell();
                    break;
                default:
                    cell.Append(sign);
                    break;
            }
        }

        EndRow();
        return rows;

        void EndCell()
        {
            row.Add(cell.ToString());
            cell.Clear();
        }

        void EndRow()
        {
            if (cell.Length > 0) EndCell();
            if (row.Count > 0) rows.Add([.. row]);
            row.Clear();
        }
    }

    /// <summary>Writes rows so that <see cref="ParseCSV"/> reads them again.</summary>
    public static string WriteCSV(IEnumerable<string[]> rows, char separator) =>
        string.Join('\n', rows.Select(row => string.Join(separator, row.Select(static cell => $"\"{cell.Replace("\"", "\"\"")}\""))));
}
